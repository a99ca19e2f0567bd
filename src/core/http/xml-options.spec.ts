import { XmlParser } from './xml-options';

const xml = '<r>\n<!-- a --><i>1</i><i>2</i><n id="7">3</n>\n</r>';
const n = { '@attributes': { id: '7' }, '#text': '3' };
const i = [{ '#text': '1' }, { '#text': '2' }];

it.each([
  [{ removeLineBreaks: true }, { '#comment': {}, i, n }],
  [{ removeComments: true }, { '#text': ['\n', '\n'], i, n }],
  [
    { removeLineBreaks: true, removeComments: true, transformTextOnly: true },
    { i: ['1', '2'], n },
  ],
])('reads XML with %o', (options, r) => expect(XmlParser.toJson(xml, options)).toEqual({ r }));
