import type { DocumentStatus } from '@/documents';
import { prepareActions } from './mail-actions';
import type { MailMessage } from './mail-message';

const statusNames: Partial<Record<DocumentStatus, string>> = {
  new: 'новый',
  draft: 'черновик',
  for_send: 'в обработке',
  send: 'в обработке',
  end: 'исполнен',
};
const statusTitles: Partial<Record<DocumentStatus, string>> = {
  end: 'Завершен',
  send: 'К прочтению',
  for_send: 'В обработке',
};

/** What a table of letters can say of one, beyond the letter's own fields. */
export function toListItem(letter: MailMessage) {
  const status = letter.Status?.Status;
  const Actions = prepareActions(letter.Actions);
  return {
    Message: letter,
    StatusName: (status && statusNames[status]) ?? '',
    StatusTitle: status && (status === 'new' && letter.IsSource ? statusNames.new : statusTitles[status]),
    DescriptionPreview: toPreview(letter.Description),
    FormatedMessageContent:
      letter.Description.length > 100 ? `${letter.Description.slice(0, 98)}...` : letter.Description,
    Actions,
    MayBeDeleted: Actions.some(({ Action }) => Action === 'delete'),
    MayBePrinted: Actions.some(({ Action }) => Action === 'print'),
  };
}

/** The first line. The bank also writes tabs and line breaks out, as a backslash and a letter. */
function toPreview(text: string): string {
  const lines = text
    .replace(/<[^>]*>/g, '')
    .replaceAll('\\t', '    ')
    .split(/\\[rn]|[\r\n]/)
    .filter(Boolean);
  return lines.length > 1 ? `${lines[0]} ...` : (lines[0] ?? '');
}
