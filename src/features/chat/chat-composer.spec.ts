import { TestBed } from '@angular/core/testing';
import { PhoneFile } from '@/platform';
import { provideTestPhone } from '@/testing';
import { ModalService } from '@/ui/dialogs';
import { ChatComposerComponent } from './chat-composer';
import { WebChatService } from './web-chat-service';

it.each([
  ['the same', 'first', ['чек.txt'], undefined],
  ['another', 'second', [], 'Ошибка загрузки файла: чек.txt'],
])('a file goes out when %s chat is open after it was stored', async (_case, next, sent, failure) => {
  const webChat = { connectionKey: 'first' };
  const files: string[] = [];
  const showError = vi.fn();
  const store = async (name: string): Promise<PhoneFile> => {
    webChat.connectionKey = next;
    return { name, path: name, uri: name };
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: WebChatService, useValue: webChat },
      { provide: ModalService, useValue: { showError } },
      provideTestPhone({ files: { store }, chat: { sendFile: async ({ name }) => void files.push(name) } }),
    ],
  });
  const composer = TestBed.createComponent(ChatComposerComponent);
  await composer.whenStable();
  const element = composer.nativeElement as HTMLElement;
  const chooser = element.querySelector<HTMLInputElement>('input[type=file]')!;
  Object.defineProperty(chooser, 'files', { value: [new File(['чек'], 'чек.txt')] });
  chooser.dispatchEvent(new Event('change'));
  element.querySelector<HTMLButtonElement>('vn-ui-button button')!.click();
  await vi.waitUntil(() => files.length || showError.mock.calls.length);
  expect(files).toEqual(sent);
  await composer.whenStable();
  expect(element.textContent.includes('чек.txt')).toBe(!!failure);
  expect(showError.mock.lastCall?.[0]).toBe(failure);
});

it('lets another file be chosen beside one that can’t be sent, and sends that one', async () => {
  const files: string[] = [];
  const showError = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: WebChatService, useValue: {} },
      { provide: ModalService, useValue: { showError } },
      provideTestPhone({
        files: { store: async (name) => ({ name, path: name, uri: name }) },
        chat: { sendFile: async ({ name }) => void files.push(name) },
      }),
    ],
  });
  const composer = TestBed.createComponent(ChatComposerComponent);
  const element = composer.nativeElement as HTMLElement;
  const choose = async (name: string) => {
    await composer.whenStable();
    const chooser = element.querySelector<HTMLInputElement>('input[type=file]')!;
    Object.defineProperty(chooser, 'files', { value: [new File(['чек'], name)], configurable: true });
    chooser.dispatchEvent(new Event('change'));
  };
  await choose('чек.exe');
  await choose('чек.txt');
  element.querySelector<HTMLButtonElement>('vn-ui-button button')!.click();
  await vi.waitUntil(() => showError.mock.calls.length);
  expect(files).toEqual(['чек.txt']);
});

it('tells who has left the chat what didn’t go', async () => {
  const showError = vi.fn();
  let refuse!: (reason: unknown) => void;
  TestBed.configureTestingModule({
    providers: [
      { provide: WebChatService, useValue: {} },
      { provide: ModalService, useValue: { showError } },
      provideTestPhone({ chat: { send: () => new Promise((_, reject) => (refuse = reject)) } }),
    ],
  });
  const composer = TestBed.createComponent(ChatComposerComponent);
  await composer.whenStable();
  const element = composer.nativeElement as HTMLElement;
  const field = element.querySelector('textarea')!;
  field.value = 'Где <мой> платёж?';
  field.dispatchEvent(new Event('input'));
  element.querySelector<HTMLButtonElement>('vn-ui-button button')!.click();
  composer.destroy();
  refuse('Сбой');
  await vi.waitUntil(() => showError.mock.calls.length);
  expect(showError.mock.lastCall?.[0]).toBe('В чат не отправлено:<br>Где &#60;мой&#62; платёж?');
});
