/*
 * Runs document requests from buttons and prints whatever comes back as one line of text. Every
 * action ends in the same place: it hands an observable to `tell`, which subscribes and writes the
 * answer or the failure to the `outcome` signal. The form for a transfer between own accounts is
 * loaded first, and its buttons appear only once it has a value. The rarer requests form a plain
 * table of titles and functions, so a new one needs just one more entry.
 */
import { Component, inject, signal } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CardTransferService, DocumentImportService, MerchantService } from '@/documents/extras';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';

/** What can be done with documents, though no page offers it. */
@Component({
  selector: 'vn-documents-section',
  imports: [LoadedComponent, Sample, SectionPage, TransferSelfFormComponent, UiButtonComponent],
  template: `
    <vn-section title="Документы">
      <p role="status">Итог: {{ outcome() }}</p>
      <vn-sample title="Подтверждение вместо подписи">
        <vn-loaded [data]="transfer" failedTitle="Не удалось загрузить форму">
          @if (transfer.value(); as form) {
            <div class="stack">
              <transfer-self-form [Model]="form" />
              <vn-ui-button (onClick)="tell(manager.submitAndConfirm(form))"
                >Сохранить и подтвердить</vn-ui-button
              >
              <vn-ui-button type="secondary" (onClick)="tell(manager.confirmAndSubmit(form))"
                >Спросить согласие</vn-ui-button
              >
              <vn-ui-button type="link" (onClick)="askCommission(form)">Узнать комиссию</vn-ui-button>
            </div>
          }
        </vn-loaded>
      </vn-sample>
      <vn-sample title="Редкие запросы">
        @for (request of requests; track request.title) {
          <vn-ui-button type="link" (onClick)="tell(request.run())">{{ request.title }}</vn-ui-button>
        }
        <label class="stack"
          >Загрузить платежи из файла <input #orders type="file" (change)="importOrders(orders)"
        /></label>
      </vn-sample>
    </vn-section>
  `,
})
export class DocumentsSection {
  protected readonly manager = inject(TransferPaymentOrderSelfFormManagerService);
  protected readonly outcome = signal('');
  /**
   * Starts from an empty form model and lets the manager fill it; the template passes the loaded
   * value both to the form component and back to the manager's methods.
   */
  protected readonly transfer = new CompanyData({
    load: () => this.manager.initialize(new SelfTransferFormModel()),
    isForm: true,
  });
  /**
   * `cards` and `merchant` are injected further down, which works because each `run` reads them
   * only on a click. Calling one of these functions while the fields are being set up would find
   * them undefined. Titles must stay unique, since the template tracks by them.
   */
  protected readonly requests: readonly { title: string; run(): Observable<unknown> }[] = [
    {
      title: 'Счета для перевода на карту',
      run: () =>
        this.cards
          .getAffordableProductsP2P()
          .pipe(map(({ Accounts }) => Accounts.map(({ Number }) => Number))),
    },
    {
      title: 'Цена перевода на карту',
      run: () =>
        this.cards.getP2PTransferInfo({ amount: 1000 }).pipe(map(({ PayerAmount }) => ({ PayerAmount }))),
    },
    {
      title: 'Файл торговой точки',
      run: () => this.merchant.acquiringOutletAttachFile('1', new File(['…'], 'Аренда.pdf'), 'lease'),
    },
    { title: 'Договоры эквайринга', run: () => this.merchant.getAcquiringContracts() },
    { title: 'Договоры инкассации', run: () => this.merchant.getEncashmentContracts() },
  ];

  private readonly cards = inject(CardTransferService);
  private readonly merchant = inject(MerchantService);
  private readonly imports = inject(DocumentImportService);

  protected askCommission(form: SelfTransferFormModel): void {
    // The value of the response is dropped: the text is read from the form at the moment the
    // request emits. A non-empty error text wins over the commission itself.
    this.tell(
      this.manager.getComission(form).pipe(map(() => form.CommissionErrorText || form.CommissionInfo)),
    );
  }

  protected importOrders({ files }: HTMLInputElement): void {
    // The list may be null or empty, and then nothing is sent. Of several files only the first
    // would go.
    if (files?.length) {
      const result = this.imports.importDocuments({ file: files[0] });
      this.tell(result.pipe(map(({ CountLoaded, CountNotLoaded }) => ({ CountLoaded, CountNotLoaded }))));
    }
  }

  protected tell(request: Observable<unknown>): void {
    // Clears the previous result first, so that an old answer isn't taken for the new one while
    // the request runs. A request that completes without a value leaves the line empty.
    this.outcome.set('');
    request.subscribe({
      next: (answer) => this.outcome.set(JSON.stringify(answer)),
      // A failure with no text of its own still shows the opening words, as the missing part
      // becomes an empty string.
      error: (error: unknown) =>
        this.outcome.set(`не удалось. ${ErrorModel.safeCast(error).ErrorText ?? ''}`),
    });
  }
}
