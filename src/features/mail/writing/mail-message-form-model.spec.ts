import { DocumentAttachment } from '@/documents';
import { DictionaryItem } from '@/user';
import { MailMessage } from '../models/mail-message';
import { readAttachmentLimits } from './attachment-limits';
import { MailMessageFormModel } from './mail-message-form-model';

function open(): MailMessageFormModel {
  const form = new MailMessageFormModel();
  form.initialize({
    types: ['1', '16'].map((code) => new DictionaryItem({ code, caption: code })),
    sections: [{ BankSectionId: '2', Name: 'Отдел' }],
  });
  return form;
}

function letter(record: object): MailMessage {
  const message = new MailMessage('mail2client');
  message.fromDto({ id: 7, createStamp: '2026-03-05T10:00:00', ...record });
  return message;
}

it.each([
  ['"Запрос МТ199"', 'Ответ на запрос MT199', '16'],
  ['Запрос MT195', 'Ответ на запрос MT195', '16'],
  ['Запрос MT199 повторно', 'RE: Запрос MT199 повторно', '1'],
])('answers %s as "%s"', (subject, caption, mailType) => {
  const form = open();
  form.reply(letter({ caption: subject, mailType: 1, sectionId: 2 }));
  expect(form.toModel()?.toDto()).toMatchObject({ caption, mailType, parentId: '7', sectionId: '2' });
  expect(form.caption.Readonly).toBe(mailType === '16');
  expect(form.message.getValue()?.includes('от 05.03.2026 сообщаем')).toBe(mailType === '16');
});

it('opens a saved clarification with its own text, and empties the pattern with another type', () => {
  const form = open();
  form.fromModel(letter({ caption: 'Уточнение', description: 'По документу № 5', mailType: '16' }));
  expect([form.caption.getValue(), form.message.getValue(), form.caption.Readonly]).toEqual([
    'Уточнение',
    'По документу № 5',
    true,
  ]);
  form.type?.setValue('1');
  expect([!form.caption.getValue(), !form.message.getValue(), form.caption.Readonly]).toEqual([
    true,
    true,
    false,
  ]);
});

it('keeps the department of a draft when its dictionary did not come', () => {
  const form = new MailMessageFormModel();
  form.initialize();
  form.fromModel(letter({ caption: 'Тема', description: 'Текст', sectionId: 2 }));
  expect(form.toModel()?.SectionId).toBe('2');
});

it('sends no stored file again, and deletes the one that left the field', () => {
  const form = open();
  const stored = DocumentAttachment.prepareData([{ id: 1 }, { id: 2 }], '7');
  const [kept, removed, added] = ['a.txt', 'b.txt', 'c.txt'].map((name) => new File(['x'], name));
  form.setAttachments(stored);
  form.showStored(
    new Map([
      [stored[0], kept],
      [stored[1], removed],
    ]),
  );
  form.files.deleteFile(removed);
  form.files.addFiles([added]);
  expect([
    form.toModel()?.Files?.map(({ name }) => name),
    form.FilesForDelete,
    form.ListedAttachments,
  ]).toEqual([['c.txt'], [stored[1]], []]);
});

it.each([
  [{ FILESIZE_UNIT: 'Kb', MAX_TOTAL_SIZE: '5', FILE_EXTENSIONS: 'pdf, jpg' }, 5120, ['pdf', 'jpg', 'jpeg']],
  [{ MAX_TOTAL_SIZE: '2' }, 2 * 1048576, []],
  [{ MAX_TOTAL_SIZE: 'много' }, undefined, []],
])('reads the limits %j', (settings, maxFilesSize, allowedExtensions) => {
  const setup = Object.entries(settings).map(([name, value]) => ({ name: `ATTACH/${name}`, value }));
  expect(readAttachmentLimits(setup)).toEqual({ maxFilesSize, allowedExtensions });
});
