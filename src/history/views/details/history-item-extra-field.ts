import { Component, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Observable, map, of } from 'rxjs';
import { FileShareService } from '@/core/files';
import { maskTail } from '@/core/utilities';
import { DocumentAttachment, DocumentService } from '@/documents';
import type { LoadExtraOptions } from '@/documents';
import { ProductService } from '@/products';
import type { AccountModel, CardModel } from '@/products';
import { SpinnerComponent } from '@/ui/kit';
import { DictionaryService, DictionaryType } from '@/user';

/** What a document names only by its id: an account's number, a card's holder, the files. */
@Component({
  selector: 'history-item-extra-field',
  imports: [SpinnerComponent],
  template: `
    @if (found.isLoading()) {
      <vn-spinner />
    } @else if (found.error()) {
      <span class="text-small">Не удалось загрузить</span>
    } @else if (files(); as files) {
      @for (file of files; track file.Id) {
        <button type="button" (click)="open(file)">{{ file.FileName || 'Документ без названия' }}</button>
      } @empty {
        Отсутствуют
      }
    } @else {
      {{ found.value() || 'Нет данных' }}
    }
  `,
  styles: `
    button {
      display: block;
      min-height: 44px;
      color: var(--accent-ink);
      overflow-wrap: anywhere;
    }
  `,
})
export class HistoryItemExtraFieldComponent {
  readonly options = input.required<LoadExtraOptions>();

  private readonly productService = inject(ProductService);
  private readonly documentService = inject(DocumentService);
  private readonly dictionaryService = inject(DictionaryService);
  private readonly fileShareService = inject(FileShareService);

  protected readonly found = rxResource({
    params: () => this.options(),
    stream: ({ params }) => this.find(params),
  });

  protected files(): readonly DocumentAttachment[] | undefined {
    const found = this.found.value();
    return typeof found === 'object' ? found : undefined;
  }

  protected open(file: DocumentAttachment): void {
    const { url, fileName } = file.toLoad();
    void this.fileShareService.exportUrlFile(url, fileName);
  }

  private find(options: LoadExtraOptions): Observable<string | undefined | readonly DocumentAttachment[]> {
    const { accNumberById, accInfoById, accCurrencyById, cardNumberById, cardOwnerById } = options;
    const { enquiryNameById, attachedFilesByDocId } = options;
    if (attachedFilesByDocId) {
      return this.documentService.getAttachFiles(attachedFilesByDocId);
    }
    if (enquiryNameById) {
      return this.dictionaryService
        .getDictionary(DictionaryType.request_type)
        .pipe(map((kinds) => kinds.find(({ Id }) => Id === enquiryNameById)?.Name));
    }
    if (cardOwnerById || cardNumberById) {
      return cardOwnerById
        ? this.findCard(cardOwnerById, ({ CardHolder }) => CardHolder)
        : this.findCard(cardNumberById, ({ CardNumber }) => CardNumber);
    }
    if (accCurrencyById) {
      return this.findAccount(accCurrencyById, ({ Currency }) => Currency);
    }
    if (accInfoById) {
      return this.findAccount(
        accInfoById,
        ({ Title, Info, Number }) => `${Title || Info} ${maskTail(Number)}`,
      );
    }
    return accNumberById ? this.findAccount(accNumberById, ({ Number }) => Number) : of(undefined);
  }

  private findAccount(id: string, describe: (account: AccountModel) => string) {
    return this.productService.getAccountList().pipe(map((accounts) => describeById(accounts, id, describe)));
  }

  private findCard(id: string | undefined, describe: (card: CardModel) => string) {
    return this.productService.getCards().pipe(map((cards) => describeById(cards, id, describe)));
  }
}

function describeById<T extends { readonly Id: string }>(
  list: readonly T[],
  id: string | undefined,
  describe: (item: T) => string,
): string | undefined {
  const found = list.find(({ Id }) => Id === `${id}`);
  return found && describe(found);
}
