/** Reads XML as plain values: attributes under "@attributes", text under "#text", repeated elements as lists. */
export function xmlToJson(xml: string): unknown {
  return convert(new DOMParser().parseFromString(xml, 'text/xml'));
}

function convert(node: Node): unknown {
  if (node.nodeType === Node.TEXT_NODE) {
    return node.nodeValue;
  }
  const tree: Record<string, unknown> = {};
  if (node instanceof Element && node.attributes.length) {
    tree['@attributes'] = Object.fromEntries([...node.attributes].map(({ name, value }) => [name, value]));
  }
  for (const child of node.childNodes) {
    const value = convert(child);
    const known = tree[child.nodeName];
    tree[child.nodeName] =
      known === undefined ? value : Array.isArray(known) ? [...(known as unknown[]), value] : [known, value];
  }
  return tree;
}
