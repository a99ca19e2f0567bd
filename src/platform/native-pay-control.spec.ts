import { nativePayControl } from './native-pay-control';

afterEach(() => vi.unstubAllGlobals());

it('runs an action of the plug-in, and says so when it is missing', async () => {
  vi.stubGlobal('cordova', {});
  await expect(nativePayControl.run('getListKeys')).rejects.toThrow('is not installed');
  vi.stubGlobal('cordova', {
    exec: (answered: (answer: unknown) => void, _: unknown, ...call: unknown[]) => answered(call),
  });
  expect(await nativePayControl.run('checkUserKey', 'pin', '7')).toEqual([
    'PayControlPlugin',
    'checkUserKey',
    ['pin', '7'],
  ]);
});
