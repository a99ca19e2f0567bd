import { NativeChat } from './native-chat';

const parameters = { accountName: '', location: '', visitorFields: { fields: {}, expires: 0, hash: '' } };

/** A plug-in whose operation answers through its callback for success. */
function answerWith(operation: string, answer: unknown): void {
  vi.stubGlobal('ChatPlugin', {
    [operation]: (...args: ((answer: unknown) => void)[]) => args.at(-2)?.(answer),
  });
}

afterEach(() => vi.unstubAllGlobals());

it('starts only with a plug-in that answers "Success"', async () => {
  const chat = new NativeChat();
  await expect(chat.start(parameters)).rejects.toThrow('Плагин не установлен');
  answerWith('init', '{"result":"Failure"}');
  await expect(chat.start(parameters)).rejects.toThrow('Ошибка инициализации чата');
  answerWith('init', '{"result":"Success"}');
  await expect(chat.start(parameters)).resolves.toBeUndefined();
});

it('reads answers that are wrapped in texts', async () => {
  const chat = new NativeChat();
  answerWith('getUnreadByVisitorMessageCount', JSON.stringify('{"unreadByVisitorMessageCount":3}'));
  expect(await chat.unreadCount()).toBe(3);
  answerWith('getMessagesHistory', '[{"id":7,"timestamp":"1000","text":"12"}]');
  expect(await chat.history(20, 0)).toEqual([{ id: '7', timestamp: 1000, text: '12' }]);
});
