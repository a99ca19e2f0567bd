/*
 * Checks which files the dialog's model accepts, what it says about the others and which files
 * replace each other. Files go in through addFiles; the tests then read the list from
 * CurrentValue, the reason from errorOf and the state of the form from Control. Limits come from
 * shared settings unless the model's own options override them.
 */
import { FormControlsSettings } from '@/core/settings';
import type { AttachedFile, FileDialogOptions } from './file-dialog-model';
import { FileDialogModel, lostFileText } from './file-dialog-model';
import { shortFileName } from './file-uploader-control';

const megabyte = 1024 * 1024;
const file = (name: string, size = 1): AttachedFile => new File([new Uint8Array(size)], name);
/**
 * The shared limit of 1 is in megabytes, the model's own limits are in bytes, and the message
 * counts kilobytes.
 */
const tooLarge = 'Превышен допустимый размер файла 1024 КБ';

beforeEach(() =>
  FormControlsSettings.setOptions({
    forbiddenExtensions: ['exe', 'msi', 'jar', 'html', 'htm'],
    maxFileSize: 1,
  }),
);

// A point or a space at the end doesn't hide the extension. A model's own forbidden list replaces
// the shared one, so "htm" passes there. Exactly 1048576 bytes fit and one more doesn't; a file
// that is both too large and forbidden is refused for its size.
it.each<[AttachedFile, FileDialogOptions, string]>([
  [file('report.EXE'), {}, 'Недопустимый формат'],
  [file('x.exe.'), {}, 'Недопустимый формат'],
  [file('y.exe '), {}, 'Недопустимый формат'],
  [file('page.htm'), { forbiddenExtensions: ['exe'] }, ''],
  [file('scan.PDF'), { allowedExtensions: ['pdf', 'jpg'] }, ''],
  [file('scan'), { allowedExtensions: ['pdf', 'jpg'] }, 'Недопустимый формат'],
  [file('a.pdf', megabyte), {}, ''],
  [file('a.pdf', megabyte + 1), {}, tooLarge],
  [file('a.exe', megabyte + 1), {}, tooLarge],
  [file('a.pdf', megabyte + 1), { maxSingleFileSize: 4 * megabyte }, ''],
  [Object.assign(file('a.pdf'), { IsLost: true }), {}, lostFileText],
])('a file is refused for a reason, and the form with it: %o %o "%s"', (given, options, message) => {
  const model = new FileDialogModel('Files', options);
  model.addFiles([given]);
  expect([model.errorOf(given), model.Control.valid]).toEqual([message, !message]);
  // A second check would wipe an error that had merely been set on the control, so the refusal has
  // to come from a validator.
  model.Control.updateValueAndValidity();
  expect(model.Control.valid).toBe(!message);
  model.deleteFile(given);
  expect([model.CurrentValue, model.Control.valid]).toEqual([[], true]);
});

// Unlike a refusal, a failed upload leaves the control valid.
it('a file that could not be uploaded says so, and may be tried again', () => {
  const model = new FileDialogModel('Files');
  const failed = Object.assign(file('a.pdf'), { Error: true });
  model.addFiles([failed]);
  expect([model.errorOf(failed), model.Control.valid]).toEqual(['Ошибка загрузки', true]);
});

it('all files together keep to their limit', () => {
  const model = new FileDialogModel('Files', { isMultiple: true, maxFilesSize: megabyte });
  // The first file fills the limit exactly, and the single byte of the second exceeds it.
  model.addFiles([file('a.pdf', megabyte), file('b.pdf')]);
  const message = 'Превышен допустимый общий размер файлов 1024 КБ';
  expect(model.Control.errors).toEqual({ fileFormat: { message } });
});

it('of files with one name only the same gives way, or one that can’t be sent', () => {
  const photo = (size: number, lastModified = 1): AttachedFile =>
    new File([new Uint8Array(size)], 'image.jpg', { lastModified });
  const sizesAfter = (...picks: AttachedFile[][]) => {
    const model = new FileDialogModel('Files', { isMultiple: true });
    picks.forEach((files) => model.addFiles(files));
    return model.CurrentValue.map(({ size }) => size);
  };
  // The name is equal, but the size or the time of change differs, so all three stay, the latest
  // pick in front.
  expect(sizesAfter([photo(1)], [photo(2)], [photo(2, 2)])).toEqual([2, 2, 1]);
  expect(sizesAfter([photo(1), photo(2)], [photo(2), photo(1)])).toEqual([2, 1]);
  const [large, larger] = [megabyte + 1, megabyte + 2];
  // The new photo pushes out one file that is too large, the first, and leaves the other.
  expect(sizesAfter([photo(1), photo(large), photo(larger)], [photo(3)])).toEqual([3, 1, larger]);
});

it('a single file takes the place of any', () => {
  const [old, other] = [file('a.pdf'), file('b.pdf')];
  const single = new FileDialogModel('Files', { required: true });
  single.addFiles([old]);
  single.addFiles([other]);
  expect(single.CurrentValue).toEqual([other]);
  // Cancelling empties the list at once, and the required rule applies again.
  single.OnCancelUpload.next();
  expect(single.Control.errors).toEqual({ required: true });
});

// Up to 25 characters before the extension stay; the 26th letter is cut. Without an extension even
// a longer name is left whole.
it.each([
  ['abcdefghijklmnopqrstuvwxy.pdf', 'abcdefghijklmnopqrstuvwxy.pdf'],
  ['abcdefghijklmnopqrstuvwxyz.pdf', 'abcdefghijklmnopqrstuvwxy...pdf'],
  ['a name without a point that goes on', 'a name without a point that goes on'],
])('shows the name %s as %s', (name, shown) => expect(shortFileName(name)).toBe(shown));
