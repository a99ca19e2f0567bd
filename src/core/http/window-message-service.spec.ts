import { WindowMessageService } from './window-message-service';

const service = new WindowMessageService();
const portal = 'https://portal.test';

it('hears only the named messages of the named origin', () => {
  const heard = vi.fn();
  const listening = service.subscribeMessage('open', portal).subscribe(heard);
  for (const [origin, data] of [
    ['https://other.test', '{"name":"open","value":1}'],
    [portal, '{"name":"close","value":2}'],
    [portal, 'open'],
    [portal, 'null'],
    [portal, '{"name":"open","value":3}'],
  ]) {
    window.dispatchEvent(new MessageEvent('message', { origin, data }));
  }
  listening.unsubscribe();
  expect(heard.mock.calls).toEqual([[3]]);
});

it('sends whole messages, and none to just anybody', () => {
  const post = vi.spyOn(window.parent, 'postMessage').mockReturnValue();
  service.sendMessage({ name: 'height', value: '' }, portal);
  service.sendMessage({ name: 'height', value: 600 }, portal);
  expect(() => service.sendMessage({ name: 'height', value: 600 }, '*')).toThrow();
  expect(post.mock.calls).toEqual([['{"name":"height","value":600}', portal]]);
  post.mockRestore();
});
