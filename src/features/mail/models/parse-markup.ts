/** What has lines of its own. */
export const blocks =
  'p, div, section, article, header, footer, address, table, td, th, ul, ol, li, dl, dt, dd, h1, h2, h3, h4, h5, h6, blockquote, center, hr';

/** The words of a letter from the bank, as its markup arranges them. Nothing of it runs. */
export function parseMarkup(markup: string): HTMLElement {
  // A tag ends after its name or goes on with attributes. Any other "<" is a character, as in "<info@bank.ru>".
  const withBrackets = markup.replace(/<(?![/!?]|[a-z][\w-]*(:[a-z]+)?(\/?>|\s[\w\s:@.-]*[=/>]))/gi, '&lt;');
  const { body } = new DOMParser().parseFromString(withBrackets, 'text/html');
  body.querySelectorAll('script, style, title').forEach((element) => element.remove());
  body.querySelectorAll<HTMLElement>('[style]').forEach(keepApart);
  return body;
}

/** Keeps "500" from its footnote and "№ 118" from its sum where only a style parts them. */
function keepApart(element: HTMLElement): void {
  const { cssFloat, display, marginLeft, paddingLeft, verticalAlign } = element.style;
  const isWithinLine = !element.matches(blocks) && !element.querySelector(blocks);
  if (verticalAlign === 'super' && isWithinLine && !element.closest('sup')) {
    const mark = document.createElement('sup');
    mark.append(...element.childNodes);
    element.append(mark);
  }
  const isButton = display === 'inline-block' && parseFloat(paddingLeft) > 0;
  const hasOwnPlace = /left|right/.test(cssFloat) || /^(block|table-cell)$/.test(display);
  if (isButton || hasOwnPlace || parseFloat(marginLeft) > 0) {
    element.before(' ');
  }
  if (/^(flex|grid)$/.test(display)) {
    const columns = [...element.childNodes].filter(
      (node) => !(node instanceof Comment) && node.textContent?.trim(),
    );
    // A wide blank: "за 2026 15 430 ₽" would read as one sum.
    columns.slice(1).forEach((column) => column.before('\u2003'));
  }
}
