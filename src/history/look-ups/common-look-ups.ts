import { inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { maskTail } from '@/core/utilities';
import { DocumentService } from '@/documents/basic';
import { ProductService } from '@/products';
import { DictionaryService, DictionaryType } from '@/user';

const accounts = () => inject(ProductService).getAccountList();
const cards = () => inject(ProductService).getCards();
const enquiryKinds = () => inject(DictionaryService).requireDictionary(DictionaryType.request_type);

/** The look-ups that belong to no feature. */
export const commonLookUps = {
  attachedFilesByDocId: (id: string) => inject(DocumentService).getAttachFiles(id),
  enquiryNameById: lookUpIn(enquiryKinds, ({ Name }) => Name),
  countryNameByCode: (code: string) =>
    inject(DictionaryService)
      .getDictionary(DictionaryType.country)
      .pipe(map((countries) => countries.find(({ Code }) => Code === code)?.Caption ?? code)),
  cardOwnerById: lookUpIn(cards, ({ CardHolder }) => CardHolder),
  cardNumberById: lookUpIn(cards, ({ CardNumber }) => CardNumber),
  accCurrencyById: lookUpIn(accounts, ({ Currency }) => Currency),
  accInfoById: lookUpIn(accounts, ({ Title, Info, Number }) => `${Title || Info} ${maskTail(Number)}`),
  accNumberById: lookUpIn(accounts, ({ Number }) => Number),
};

/** A look-up that finds the id in a list and describes what has it. */
export function lookUpIn<T extends { readonly Id?: string }>(
  list: () => Observable<readonly T[]>,
  describe: (item: T) => string | undefined,
): (id: string) => Observable<string | undefined> {
  return (id) =>
    list().pipe(
      map((items) => {
        const found = items.find(({ Id }) => Id === id);
        return found && describe(found);
      }),
    );
}
