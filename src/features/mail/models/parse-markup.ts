/** What has lines of its own. */
export const blocks =
  'p, div, section, article, header, footer, address, table, td, th, ul, ol, li, dl, dt, dd, h1, h2, h3, h4, h5, h6, blockquote, center, hr';

/** The words of a letter from the bank, as its markup arranges them. Nothing of it runs. */
export function parseMarkup(markup: string): HTMLElement {
  // A tag ends after its name or goes on with attributes. Any other "<" is a character, as in "<info@bank.ru>".
  const withBrackets = markup.replace(/<(?![/!?]|[a-z][\w-]*(:[a-z]+)?(\/?>|\s[\w\s:@.-]*[=/>]))/gi, '&lt;');
  const { body } = new DOMParser().parseFromString(withBrackets, 'text/html');
  body.querySelectorAll('script, style, title').forEach((element) => element.remove());
  return body;
}
