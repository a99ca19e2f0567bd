import { xmlToJson } from './xml-parser';

/** What can be tidied away after XML was read. Requests use none of it. */
export interface XmlOptions {
  /** The white space between elements: every "#text" that came in several pieces. */
  removeLineBreaks?: boolean;
  removeComments?: boolean;
  /** An element with nothing but a text becomes that text. */
  transformTextOnly?: boolean;
}

export const XmlParser = {
  toJson(xml: string, options: XmlOptions = {}): unknown {
    return tidy(xmlToJson(xml), options);
  },
};

function tidy(node: unknown, options: XmlOptions): unknown {
  if (Array.isArray(node)) {
    return node.map((item) => tidy(item, options));
  }
  if (typeof node !== 'object' || node === null) {
    return node;
  }
  const entries = Object.entries(node)
    .filter(([name, value]) => !(options.removeLineBreaks && name === '#text' && Array.isArray(value)))
    .filter(([name]) => !(options.removeComments && name === '#comment'))
    .map(([name, value]): [string, unknown] => [name, tidy(value, options)]);
  const [name, text] = entries.length === 1 ? entries[0] : [];
  return options.transformTextOnly && name === '#text' && typeof text === 'string' && text
    ? text
    : Object.fromEntries(entries);
}
