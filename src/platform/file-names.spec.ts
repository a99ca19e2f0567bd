import { nameFilesForPhone } from './file-names';

it.each([
  ['android', 'Ð¢Ð°Ð±ÐµÐ»Ñ\u008c %22A%22.xls'],
  ['ios', 'Табель %22A%22.xls'],
] as const)('names the files of a form so that a bank reads them from %s', (system, name) => {
  const form = new FormData();
  form.append('comment', 'Табель "A"');
  form.append('file', new File(['1'], 'Табель "A".xls', { type: 'application/vnd.ms-excel' }));
  form.append('unknown', new File(['1'], 'kl_to_1c'));
  const sent = nameFilesForPhone(form, system) as FormData;
  expect(sent.get('comment')).toBe('Табель "A"');
  expect(sent.get('file')).toMatchObject({ name, size: 1, type: 'application/vnd.ms-excel' });
  expect(sent.get('unknown')).toMatchObject({ name: 'kl_to_1c', type: 'application/octet-stream' });
  expect(nameFilesForPhone('{}', system)).toBe('{}');
});
