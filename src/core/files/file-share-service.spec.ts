import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { Dialogs, FileAction } from '@/core/dialogs';
import { DigestRequestService, ErrorModel } from '@/core/http';
import { Phone, PhoneFile } from '@/platform';
import { FileShareService } from '.';

const get = vi.fn();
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
};
const share = vi.fn(async () => {});

function serviceOn(system: Phone['system']): FileShareService {
  vi.clearAllMocks();
  get.mockReturnValue(of({ Data: new Blob() }));
  TestBed.configureTestingModule({
    providers: [
      { provide: DigestRequestService, useValue: { get } },
      { provide: Dialogs, useValue: dialogs },
      { provide: Phone, useValue: { system, files, sharing: { share } } },
    ],
  });
  return TestBed.inject(FileShareService);
}

/** The user taps this action. */
const choose = (action: FileAction): Promise<void> => dialogs.chooseFileAction.mock.lastCall?.[1](action);
const offered = () => dialogs.chooseFileAction.mock.lastCall?.[0];

const letters = [
  { url: '/1', fileName: 'скан.pdf' },
  { url: '/2', fileName: 'скан.pdf' },
];

it.each([
  ['android', ['share', 'open', 'save'], ['share', 'save']],
  ['ios', ['share', 'open'], ['share']],
] as const)('on %s offers %o for a file and %o for several', async (system, forOne, forSeveral) => {
  const service = serviceOn(system);
  await service.exportUrlFile('/1', 'a.pdf');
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
])('keeps the file "%s" as "%s"', async (fileName, expected) => {
  await serviceOn('android').exportUrlFile('/1', fileName);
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
  await serviceOn('android').exportUrlFile('/1', 'a.pdf');
  files.open.mockRejectedValueOnce(new Error('No activity'));
  await expect(choose('open')).rejects.toMatchObject({
    ErrorText: 'На вашем телефоне нет подходящих приложений, чтобы открыть этот файл.',
  });
});

it('in a browser opens the file without a question, and shows why it could not', async () => {
  const service = serviceOn('web');
  await service.exportUrlFile('/1', 'a.pdf');
  expect(files.open).toHaveBeenCalledOnce();
  const failure = ErrorModel.create('Документ не найден');
  get.mockReturnValue(throwError(() => failure));
  await service.exportUrlFile('/1', 'a.pdf');
  expect(dialogs.showError).toHaveBeenCalledExactlyOnceWith(failure);
  expect(dialogs.chooseFileAction).not.toHaveBeenCalled();
  expect(hideWait).toHaveBeenCalledTimes(2);
});
