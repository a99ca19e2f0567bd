import { Pipe, PipeTransform, inject } from '@angular/core';

/** The texts of one area. Provide yours with `multi: true`; the `localization` pipe reads them all. */
export abstract class LocalizationDictionary {
  abstract readonly Type: string;
  protected abstract readonly dictionary: Readonly<Record<string, string | undefined>>;

  getValue(key: string): string | undefined {
    return this.dictionary[key];
  }
}

/** The text behind "signing.SigningAcceptTitle"; a text that is no such key stays as it is. */
@Pipe({ name: 'localization' })
export class LocalizationPipe implements PipeTransform {
  private readonly dictionaries = [inject(LocalizationDictionary, { optional: true }) ?? []].flat();

  transform(text: string): string {
    const [type, key, more] = text.split('.');
    const dictionary = more === undefined && this.dictionaries.find(({ Type }) => Type === type);
    return (dictionary && dictionary.getValue(key)) || text;
  }
}
