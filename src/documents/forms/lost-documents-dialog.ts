import { Component, computed, input } from '@angular/core';
import { AmountValue, DateUtils, sortByProps } from '@/core/utilities';
import { ModalComponentBase } from '@/ui/dialogs';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { DocumentDetailRow } from '../kinds/document-detail-row';
import { describeDocument } from '../models/describe-document';
import { DocumentModelBase } from '../models/document-model-base';

/** Shows what the bank may have of earlier tries, and asks whether the user's document is among it. */
@Component({
  selector: 'vn-lost-documents-dialog',
  imports: [MoneyComponent, UiButtonComponent],
  template: `
    <header class="modal__header">
      <h2 class="modal__title">{{ title() }}</h2>
    </header>
    <div class="modal__content stack">
      <p>
        @if (areOwn()) {
          С прошлого раза у банка есть:
        } @else {
          На прошлую попытку банк не ответил, а с тех пор у него появилось:
        }
      </p>
      @for (found of rows(); track found.document.Id) {
        <section class="found stack stack_close" [attr.aria-label]="found.title">
          <div>
            <p class="text-small">{{ found.title }}</p>
            @if (found.money; as money) {
              <p class="sum sum_large"><vn-money [amount]="money.Amount" [currency]="money.Currency" /></p>
            }
            @for (line of found.lines; track $index) {
              <p>{{ line }}</p>
            }
            <p class="text-small">{{ found.time }}</p>
          </div>
          @if (found.canContinue) {
            <vn-ui-button
              [type]="found === alike() ? 'primary' : 'secondary'"
              (onClick)="submit.next(found.document)"
              >Это он, продолжить</vn-ui-button
            >
          } @else {
            <p class="text-strong">{{ advise(found.document) }}</p>
          }
        </section>
      }
      @if (canContinueAny()) {
        <p class="text-small">
          Если продолжить, в документе будет то, что сейчас в форме.
          @if (haveFiles()) {
            Вложения, которых в этой форме не было, останутся.
          }
        </p>
      }
    </div>
    <footer class="modal__footer">
      <div class="modal__controls">
        <vn-ui-button type="secondary" (onClick)="submit.next('another')">Создать ещё один</vn-ui-button>
        <vn-ui-button type="link" (onClick)="cancel.next()">Отмена</vn-ui-button>
      </div>
    </footer>
  `,
  styles: `
    .found {
      padding: var(--s3) var(--s4);
      border-radius: var(--r-card);
      background: var(--ground);
      overflow-wrap: anywhere;
    }

    /* On a small phone it would hide what it is about. */
    .modal__footer {
      position: static;
    }
  `,
})
export class LostDocumentsDialog extends ModalComponentBase<DocumentModelBase | 'another'> {
  readonly documents = input.required<readonly DocumentModelBase[]>();
  /** What the form is about to save. */
  readonly own = input.required<DocumentModelBase>();
  /** The documents that surely come from the user's earlier tries. */
  readonly ownIds = input.required<readonly string[]>();
  /** Where they lie, as a sentence says it. */
  readonly place = input.required<string>();

  /** The newest first. */
  protected readonly rows = computed(() =>
    sortByProps(this.documents(), [{ prop: 'CreateStamp', direction: 'desc' }]).map(describe),
  );

  protected readonly areOwn = computed(() =>
    this.documents().every(({ Id }) => this.ownIds().includes(`${Id}`)),
  );

  protected readonly title = computed(() =>
    this.areOwn() && this.canContinueAny() ? 'Документ уже ждёт подписи' : 'Документ уже у банка?',
  );

  protected readonly canContinueAny = computed(() => this.rows().some(({ canContinue }) => canContinue));

  protected readonly haveFiles = computed(() =>
    this.rows().some(({ canContinue, document }) => canContinue && document.Attachments.length > 0),
  );

  /** Whoever presses the filled button without reading changes no other payment: it reads like the form's. */
  protected readonly alike = computed(() => {
    const own = read(describe(this.own()));
    return this.rows().find((found) => read(found) === own);
  });

  /** What becomes of a signed document. Not everybody may send one. The second of a file is at the bank already. */
  protected advise({ Actions, Status }: DocumentModelBase): string {
    const isSecondStored = !!this.own().Id;
    if (!Status?.IsUnsent || Status.ForSign) {
      return isSecondStored
        ? `Уже подписан. Если это он, удалите новый: тот ждёт подписи ${this.place()}.`
        : 'Уже подписан: если это он, второй не нужен.';
    }
    const canSend = Actions.includes('send');
    const second = isSecondStored ? ', а новый там же удалите' : '';
    return `Подписан, но не отправлен в банк${canSend ? `: если это он, отправьте его ${this.place()}${second}` : ''}.`;
  }
}

function describe(document: DocumentModelBase) {
  const { Attachments, CreateStamp, Description, DocNumber, Status } = document;
  const { money, title } = describeDocument(document);
  const purpose = Description || document.createSummary().contents;
  const files = Attachments.map(({ FileName }) => FileName).join(', ');
  return {
    document,
    title: title || `№ ${DocNumber}`,
    money: money && new AmountValue(Math.abs(money.Amount), money.Currency),
    lines: [...(purpose || money ? [purpose] : listDetails(document)), files && `Вложения: ${files}`].filter(
      Boolean,
    ),
    time: CreateStamp && `${DateUtils.toDayMonth(CreateStamp)} в ${DateUtils.toTime(CreateStamp)}`,
    canContinue: !!Status?.ForSign && !Status.SignStatus,
  };
}

function read({ lines, money, title }: ReturnType<typeof describe>): string {
  return [title, money?.Amount, ...lines].join('\n');
}

function listDetails(document: DocumentModelBase): readonly string[] {
  const rows = document.createDetailsTable().flatMap((row) => (Array.isArray(row.Body) ? row.Body : row));
  return (rows as DocumentDetailRow[]).flatMap(({ Body, Title }) =>
    Body && typeof Body === 'string' ? `${Title}: ${Body}` : [],
  );
}
