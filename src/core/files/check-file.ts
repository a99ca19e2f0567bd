import { ErrorModel } from '@/core/http';

/** What servers and proxies answer in place of a file: known by its media type or by how it begins. */
const substitutes: readonly { type?: RegExp; start: RegExp; unlessNamed: RegExp }[] = [
  { type: /^text\/html/, start: /^\s*<(!doctype html|html)/i, unlessNamed: /\.html?$/i },
  { type: /^application\/json/, start: /^\s*(null\s*$|\{\s*("error|\}))/i, unlessNamed: /\.json$/i },
  // A text of the user's may well be JSON.
  { start: /^\s*\{\s*"/, unlessNamed: /\.(json|txt|csv|log|md)$/i },
];

/** Gives the content back if it can be the file of this name, and fails if it is empty, a web page or JSON instead. */
export async function checkFile(content: Blob | null, name: string): Promise<Blob> {
  const beginning = (await content?.slice(0, 100).text()) ?? '';
  if (
    !content?.size ||
    substitutes.some(
      ({ type, start, unlessNamed }) =>
        !unlessNamed.test(name) && (type?.test(content.type) || start.test(beginning)),
    )
  ) {
    throw ErrorModel.create('Банк не прислал файл. Повторите попытку позже.');
  }
  return content;
}
