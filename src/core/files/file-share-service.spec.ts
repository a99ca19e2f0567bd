import { TestBed } from '@angular/core/testing';
import { EMPTY, NEVER, Observable, Subject, of, throwError } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { AnonymousRequestService, DigestRequestService, ErrorModel } from '@/core/http';
import { UserPresence } from '@/core/session';
import { applySettings } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { Phone, PhoneFile } from '@/platform';
import { FileShareService } from '.';

const get = vi.fn();
const getAnonymously = vi.fn();
const hideWait = vi.fn();
const dialogs = {
  showError: vi.fn(),
  showSuccess: vi.fn(),
  showWait: vi.fn(() => hideWait),
  chooseFileAction: vi.fn(),
};
const files = {
  store: vi.fn(async (name: string) => ({ name, path: `/cache/${name}`, uri: name })),
  save: vi.fn(async (file: PhoneFile, folder: string) => ({ ...file, path: `/${folder}/${file.name}` })),
  open: vi.fn(async () => {}),
  find: vi.fn(async () => undefined),
};
const share = vi.fn(async () => {});
const whenPresent = vi.fn<() => Observable<unknown>>();

function serviceOn(system: Phone['system']): FileShareService {
  vi.clearAllMocks();
  applySettings({ apiEndpoint: '/api/' });
  get.mockReturnValue(of({ Data: new Blob(['%PDF']) }));
  getAnonymously.mockReturnValue(of({ Data: new Blob(['%PDF']) }));
  whenPresent.mockReturnValue(system === 'web' ? NEVER : of('pin'));
  TestBed.configureTestingModule({
    providers: [
      { provide: DigestRequestService, useValue: { get } },
      { provide: AnonymousRequestService, useValue: { get: getAnonymously } },
      { provide: Dialogs, useValue: dialogs },
      { provide: UserPresence, useValue: { whenPresent } },
      { provide: Phone, useValue: { system, files, sharing: { share } } },
    ],
  });
  return TestBed.inject(FileShareService);
}

/** The user taps this action. */
const choose = (action: FileAction): Promise<unknown> =>
  firstValueIfAny(dialogs.chooseFileAction.mock.lastCall?.[1](action));
const offered = () => dialogs.chooseFileAction.mock.lastCall?.[0];

const letters = [
  { url: '/api/1', fileName: 'скан.pdf' },
  { url: '/api/2', fileName: 'скан.pdf' },
];

it.each([
  ['android', ['share', 'open', 'save'], ['share', 'save']],
  ['ios', ['share', 'open'], ['share']],
] as const)('on %s offers %o for a file and %o for several', async (system, forOne, forSeveral) => {
  const service = serviceOn(system);
  await service.exportUrlFile('/api/1', 'a.pdf');
  expect(offered()).toEqual(forOne);
  await service.exportUrlFiles(letters);
  expect(offered()).toEqual(forSeveral);
  expect(get).not.toHaveBeenCalled();
});

it.each([
  ['выписка за май\t2021.pdf', 'выписка_за_май_2021.pdf'],
  ['../../shared_prefs/keys.xml', 'keys.xml'],
  ['..\\secret', 'secret'],
  ['..', 'file'],
  ['a\n/../../keys.xml', 'keys.xml'],
])('keeps the file "%s" as "%s"', async (fileName, expected) => {
  await serviceOn('android').exportUrlFile('/api/1', fileName);
  await choose('share');
  expect(files.store.mock.lastCall?.[0]).toBe(expected);
});

it('saves a set of files, two of one name included, and names their folder once', async () => {
  await serviceOn('android').exportUrlFiles(letters);
  await choose('save');
  expect(files.save.mock.calls.map(([file]) => file.name)).toEqual(['скан.pdf', 'скан_2.pdf']);
  expect(dialogs.showSuccess).toHaveBeenCalledExactlyOnceWith('Файлы сохранены в директории /Velk');
});

it('says that no app opens the file', async () => {
  await serviceOn('android').exportUrlFile('/api/1', 'a.pdf');
  files.open.mockRejectedValueOnce(new Error('No activity'));
  await expect(choose('open')).rejects.toMatchObject({
    ErrorText: 'На вашем телефоне нет подходящих приложений, чтобы открыть этот файл.',
  });
});

it('in a browser opens the file without a question, and shows why it could not', async () => {
  const service = serviceOn('web');
  await service.exportUrlFile('/api/1', 'a.pdf');
  expect(files.open).toHaveBeenCalledOnce();
  const failure = ErrorModel.create('Документ не найден');
  get.mockReturnValue(throwError(() => failure));
  await service.exportUrlFile('/api/1', 'a.pdf');
  expect(dialogs.showError).toHaveBeenCalledExactlyOnceWith(failure);
  expect(dialogs.chooseFileAction).not.toHaveBeenCalled();
  expect(hideWait).toHaveBeenCalledTimes(2);
});

it.each([
  ['a.pdf', '<p>Войдите в сеть</p>', 'text/html', false],
  ['a.pdf', '<!DOCTYPE html><html>', 'application/pdf', false],
  ['a.pdf', 'null', 'application/json', false],
  ['a.txt', '{}', '', false],
  ['a.txt', '{"errorCode": 1}', 'text/plain', false],
  ['a.txt', '{"цвет": "синий"}', 'text/plain', true],
  ['a.pdf', '{"result": []}', '', false],
  ['a.pdf', '', 'application/pdf', false],
  ['a.rtf', '{\\rtf1}', 'application/rtf', true],
  ['письмо.html', '<html>', 'text/html', true],
])('takes for %s the answer "%s" (%s): %s', async (name, content, type, isFile) => {
  const service = serviceOn('web');
  get.mockReturnValue(of({ Data: new Blob([content], { type }) }));
  await service.exportUrlFile('/api/1', name);
  expect(files.open).toHaveBeenCalledTimes(isFile ? 1 : 0);
  expect(dialogs.showError).toHaveBeenCalledTimes(isFile ? 0 : 1);
});

it.each([
  ['/api/rest/corp/print', 1, 0],
  ['https://chat.test/api/file', 0, 1],
  ['//chat.test/api/file', 0, 1],
  ['/api/../file', 0, 1],
  ['file:///data/secret', 0, 0],
])("asks %s with the user's proof %i times, without it %i times", async (url, proven, anonymous) => {
  await serviceOn('web').exportUrlFile(url, 'a.pdf');
  expect(get).toHaveBeenCalledTimes(proven);
  expect(getAnonymously).toHaveBeenCalledTimes(anonymous);
});

it('says nothing about a download that the user gave up', async () => {
  await serviceOn('android').exportUrlFile('/api/1', 'a.pdf');
  get.mockReturnValue(EMPTY);
  await choose('save');
  expect(dialogs.showSuccess).not.toHaveBeenCalled();
});

it('keeps no file that comes after its sheet was closed: the next one may have the same name', async () => {
  await serviceOn('android').exportUrlFile('/api/1', 'a.pdf');
  const answer = new Subject();
  get.mockReturnValue(answer);
  const download: Observable<unknown> = dialogs.chooseFileAction.mock.lastCall?.[1]('share');
  download.subscribe().unsubscribe();
  expect(answer.observed).toBe(false);
});

it.each([
  ['is back', true],
  ['has logged out at the lock', false],
])('on a phone keeps a file that comes under the lock until the user %s', async (_, isBack) => {
  const service = serviceOn('android');
  const back = new Subject<void>();
  whenPresent.mockReturnValue(back);
  const saved = service.saveUrlFile('/api/1', 'a.pdf');
  await vi.waitFor(() => expect(back.observed).toBe(true));
  expect(files.save).not.toHaveBeenCalled();
  if (isBack) {
    back.next();
  }
  back.complete();
  await saved;
  expect(files.open).toHaveBeenCalledTimes(isBack ? 1 : 0);
  expect(dialogs.showSuccess).toHaveBeenCalledTimes(isBack ? 1 : 0);
  expect(hideWait).toHaveBeenCalledOnce();
});

it.each([
  ['android', true, '/Velk/a.pdf', ['/Velk/a.pdf']],
  ['android', false, '/Velk/a.pdf', []],
  ['ios', true, '/cache/a.pdf', ['/cache/a.pdf']],
] as const)('on %s saves without a question, and opens: %s', async (system, open, path, opened) => {
  await serviceOn(system).saveUrlFile('/api/1', 'a.pdf', open);
  expect(dialogs.showSuccess).toHaveBeenCalledExactlyOnceWith(`Файл сохранен в ${path}`);
  expect(files.open.mock.calls.flat()).toMatchObject(opened.map((path) => ({ path })));
});

it('shares nothing of a set in which one download fails', async () => {
  const service = serviceOn('android');
  get.mockReturnValueOnce(throwError(() => ErrorModel.create('Нет вложения')));
  await service.shareUrlFiles(letters);
  expect(share).not.toHaveBeenCalled();
  expect(dialogs.showError).toHaveBeenCalledOnce();
});

it('looks for a downloaded file in its own folder only', async () => {
  await expect(serviceOn('android').getCacheFile('../keys of mine.xml')).rejects.toBeInstanceOf(ErrorModel);
  expect(files.find).toHaveBeenCalledWith('keys_of_mine.xml');
});

it('shortens a name that is too long for a phone, and keeps its extension', async () => {
  const fileName = `${'Соглашение '.repeat(20)}.pdf`;
  await serviceOn('android').shareUrlFiles([
    { url: '/api/1', fileName },
    { url: '/api/2', fileName },
  ]);
  const names = files.store.mock.calls.map(([name]) => name);
  expect(names).toEqual([`${'Соглашение_'.repeat(10)}.pdf`, `${'Соглашение_'.repeat(10)}_2.pdf`]);
});
