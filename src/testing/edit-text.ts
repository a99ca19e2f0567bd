import { retype } from '@/ui/forms/models/typing';
import type { TypingFormat } from '@/ui/forms/models/typing';

/**
 * Types into a field that begins as `start`, where "|" is the caret and "[…]" a selection. An edit is "<" for
 * Backspace, ">" for Delete, or a text that is put in at once.
 */
export function editText(format: TypingFormat, start: string, ...edits: string[]): string {
  let from = start.search(/[|[]/);
  let shown = start.replace(/[|[]/, '');
  let to = Math.max(from, shown.indexOf(']'));
  shown = shown.replace(']', '');
  let isTypedAnew = !shown;
  for (const edit of edits) {
    const key = { '<': 'Backward', '>': 'Forward' }[edit];
    if (from === to && key) {
      [from, to] = edit === '<' ? [Math.max(0, from - 1), to] : [from, to + 1];
    }
    const data = key ? undefined : edit;
    const typed = {
      text: shown.slice(0, from) + (data ?? '') + shown.slice(to),
      caret: from + (data ?? '').length,
    };
    isTypedAnew ||= typed.text.length === 1;
    const inputType = key ? `deleteContent${key}` : 'insertText';
    ({ text: shown, caret: from } = retype(shown, typed, format, { inputType, data, isTypedAnew }));
    to = from;
  }
  return `${shown.slice(0, from)}|${shown.slice(from)}`;
}
