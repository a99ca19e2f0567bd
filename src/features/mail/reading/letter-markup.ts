import { linkify } from '@/core/utilities';
import { blocks, parseMarkup } from '../models/parse-markup';

/** The attributes that say something. All others make a look for another page, which can hide the words on this one. */
const telling = ['href', 'src', 'alt', 'border', 'colspan', 'rowspan', 'start', 'type', 'value'];

/** The markup of a letter from the bank without its looks. Web addresses in its texts become links. */
export function toLetterMarkup(markup: string): string {
  // A line end beside a break is the same break.
  const body = parseMarkup(markup.replace(/\r?\n?(<br\b[^>]*>)\r?\n?/gi, '$1'));
  for (const element of body.querySelectorAll<HTMLElement>('*')) {
    const { display, textDecorationLine, whiteSpace } = element.style;
    if (display === 'none') {
      element.remove();
    }
    removeLooks(element);
    const text = element.textContent.trim();
    // Nobody but a person leaves an empty line among words.
    const hasEmptyLine = !element.querySelector(blocks) && /\n\s*\n/.test(text);
    element.classList.toggle('block', element.matches(blocks));
    element.classList.toggle('typed', hasEmptyLine || whiteSpace.startsWith('pre'));
    element.classList.toggle('account', /^\d{20}$/.test(text));
    const isBesideAccount = text.length < 20 && !!element.previousElementSibling?.matches('.account');
    element.classList.toggle('beside-account', isBesideAccount);
    element.classList.toggle('struck', textDecorationLine.includes('line-through'));
  }
  body.querySelectorAll('table').forEach((table) => table.classList.toggle('layout', isLayout(table)));
  const texts = [body, ...body.querySelectorAll(':not(a, a *)')]
    .flatMap((element) => [...element.childNodes])
    .filter((node) => node instanceof Text);
  for (const text of texts) {
    const isAfterBlock = text.previousElementSibling?.matches(blocks);
    if (text.data.trim()) {
      const words = isAfterBlock ? text.data.replace(/^[^\S\n]*\n/, '') : text.data;
      text.replaceWith(Object.assign(document.createElement('span'), { innerHTML: linkify(words) }));
    } else if (isAfterBlock || text.nextElementSibling?.matches(blocks)) {
      text.remove();
    }
  }
  return body.innerHTML;
}

function removeLooks(element: Element): void {
  // The file of a small picture may be far larger. A wide one is to fit the phone.
  const width = (element.getAttribute('width') ?? '').replace('px', '');
  const isSmall = element.matches('img') && Number(width) <= 240;
  const kept = isSmall ? [...telling, 'width', 'height'] : telling;
  element
    .getAttributeNames()
    .filter((name) => !kept.includes(name))
    .forEach((name) => element.removeAttribute(name));
  // A link within the app could do something there.
  if (!/^(https?:\/\/|tel:|mailto:)/i.test(element.getAttribute('href') ?? '')) {
    element.removeAttribute('href');
  }
}

/**
 * Whether a table only places things on a wide page. In a table of values the place of a cell tells what it means, as it
 * has a caption right above it. A picture with its words beside it is none.
 */
function isLayout(table: HTMLTableElement): boolean {
  const hasWords = (cell: Element) => !!cell.textContent.trim();
  const rows = [...table.rows].map(({ cells }) => ({
    hasColumns: [...cells].filter((cell) => hasWords(cell) || cell.querySelector('img')).length > 1,
    isCaption: [...cells].filter(hasWords).length !== 1,
  }));
  const hasValues = rows.some(
    ({ hasColumns, isCaption }, index) => hasColumns && isCaption && rows[index + 1]?.hasColumns,
  );
  const needsRoom = !!table.querySelector('table') || [...table.querySelectorAll('img')].some(isWide);
  return !hasValues && (needsRoom || !rows.some(({ hasColumns }) => hasColumns));
}

/** Whether a phone has no room for words beside a picture. */
function isWide(picture: Element): boolean {
  return !(parseInt(picture.getAttribute('width') ?? '') <= 100);
}
