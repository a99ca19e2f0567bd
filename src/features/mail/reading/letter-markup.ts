import { linkify } from '@/core/utilities';
import { blocks, parseMarkup } from '../models/parse-markup';

/** The attributes that say something. All others make a look for another page, which can hide the words on this one. */
const telling = ['href', 'src', 'alt', 'border', 'colspan', 'rowspan', 'start', 'type', 'value'];

/** Letters speak of red words and yellow grounds: "Исправьте выделенное жёлтым". All other colours are only looks. */
const red = /^(red|rgb\((15\d, \d, \d|(1[6-9]|2\d)\d, \d{1,2}, \d{1,2})\))$/;
const yellow = /^(yellow|rgb\(2[2-5]\d, 2[3-5]\d, (\d{1,2}|1[0-6]\d)\))$/;

const lines = `${blocks}, .own-line`;

/** The markup of a letter from the bank without its looks. Web addresses in its texts become links. */
export function toLetterMarkup(markup: string): string {
  // A line end beside a break is the same break.
  const body = parseMarkup(markup.replace(/\r?\n?(<br\b[^>]*>)\r?\n?/gi, '$1'));
  for (const element of body.querySelectorAll<HTMLElement>('*')) {
    element.style.color ||= element.getAttribute('color') ?? '';
    element.style.backgroundColor ||= element.getAttribute('bgcolor') ?? '';
    const { backgroundColor, color, display, textDecorationLine, whiteSpace } = element.style;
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
    const isInRed = red.test(color);
    const isWithinRed = !!element.closest('.in-red') && !element.closest('a');
    element.classList.toggle('in-red', isInRed);
    element.classList.toggle('in-ink', isWithinRed && !isInRed && !!color && color !== 'inherit');
    // What lies below a whole table is the ground of a page.
    element.classList.toggle('on-yellow', yellow.test(backgroundColor) && !element.querySelector('tr'));
    const isInline = element.matches('a, b, em, font, i, small, span, strong, u');
    element.classList.toggle('own-line', isInline && display === 'block');
  }
  body.querySelectorAll('table').forEach((table) => table.classList.toggle('layout', isLayout(table)));
  const texts = [body, ...body.querySelectorAll(':not(a, a *)')]
    .flatMap((element) => [...element.childNodes])
    .filter((node) => node instanceof Text);
  for (const text of texts) {
    const isAfterBlock = text.previousElementSibling?.matches(lines);
    if (text.data.trim()) {
      // Some editors put a blank that holds between all words: then they would break anywhere.
      const loose = text.data.replace(/([\p{L},;:»)])\u00a0(?=[\p{L}«(])/gu, '$1 ');
      const words = isAfterBlock ? loose.replace(/^[^\S\n]*\n/, '') : loose;
      text.replaceWith(Object.assign(document.createElement('span'), { innerHTML: linkify(words) }));
    } else if (isAfterBlock || text.nextElementSibling?.matches(lines)) {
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
 * has a caption above it. A picture with its words beside it is none.
 */
function isLayout(table: HTMLTableElement): boolean {
  const hasWords = (cell: Element) => !!cell.textContent.trim();
  const all = [...table.rows].map((row) => {
    const cells = [...row.cells];
    const isLong = row.textContent.replace(/\s+/g, ' ').length > 100;
    const hasColumns = cells.filter((cell) => hasWords(cell) || cell.querySelector('img')).length > 1;
    return {
      hasColumns,
      isCaption: !isLong && cells.filter(hasWords).length !== 1,
      isHeading: !isLong && !hasColumns,
      hasNumbers: cells.slice(1).some(({ textContent }) => /^[^\p{L}\d]*\d/u.test(textContent)),
      needsRoom: needsRoom(row),
    };
  });
  // A line or a heading parts no numbers from their captions, unless pictures stand in the columns.
  const hasPictures = all.some((row) => row.hasColumns && row.needsRoom);
  const rows = all.filter(({ isHeading }, index) => {
    const next = all.slice(index).find((row) => !row.isHeading);
    return hasPictures || !isHeading || !next?.hasNumbers;
  });
  const hasValues = rows.some(
    ({ hasColumns, isCaption }, index) => hasColumns && isCaption && rows[index + 1]?.hasColumns,
  );
  return !hasValues && (needsRoom(table) || !rows.some(({ hasColumns }) => hasColumns));
}

function needsRoom(part: Element): boolean {
  return !!part.querySelector('table') || [...part.querySelectorAll('img')].some(isWide);
}

/** Whether a phone has no room for words beside a picture. */
function isWide(picture: Element): boolean {
  return !(parseInt(picture.getAttribute('width') ?? '') <= 100);
}
