import { Component, computed, inject, input } from '@angular/core';
import { ContragentAccount } from '@/documents';
import { ClipboardService, ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, ProductInfoTableComponent, UiButtonComponent } from '@/ui/kit';
import { ContragentActionService } from '../contragent-action-service';
import { ContragentModel } from '../contragent-model';
import { filledRows } from './filled-rows';

/** One account of a counterparty, to copy or to pay to. */
@Component({
  selector: 'contragent-acc-item',
  imports: [ContentMenuComponent, ProductInfoTableComponent, UiButtonComponent],
  template: `
    <header>
      <div>
        @if (account().CorrAccPrimary) {
          <span class="tag">Основной счет</span>
        }
        <h2 class="text-head">{{ account().BankName }}</h2>
      </div>
      <vn-content-menu [model]="menu" (toAction)="copyToClipboard()" />
    </header>
    <vn-product-info-table [model]="rows()" />
    <vn-ui-button type="secondary" (onClick)="pay()">Создать платёж</vn-ui-button>
  `,
  styles: `
    header {
      display: flex;
      align-items: start;
      justify-content: space-between;
      overflow-wrap: anywhere;
    }
    .tag {
      margin-bottom: var(--s1);
    }
    vn-content-menu {
      margin: calc(-1 * var(--s3)) calc(-1 * var(--s3)) 0 0;
    }
  `,
  host: { class: 'card card_pad stack' },
})
export class ContragentAccItemComponent {
  readonly account = input.required<ContragentAccount>();
  readonly contragent = input.required<ContragentModel>();

  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать реквизиты')];
  protected readonly rows = computed(() => {
    const { CorrBankBik, BankCorrAccount, CorrAccNumber } = this.account();
    return filledRows({
      'БИК банка': CorrBankBik,
      'Корр. счёт': BankCorrAccount,
      'Расчетный счет': CorrAccNumber,
    });
  });

  private readonly clipboard = inject(ClipboardService);
  private readonly actionService = inject(ContragentActionService);

  protected copyToClipboard(): void {
    const { BankName, CorrBankBik, BankCorrAccount, CorrAccNumber } = this.account();
    const lines = [
      `Название банка: ${BankName ?? ''}`,
      `БИК банка: ${CorrBankBik ?? ''}`,
      `Корр. счет: ${BankCorrAccount ?? ''}`,
      `Расчетный счет: ${CorrAccNumber ?? ''}`,
    ];
    void this.clipboard.copyToClipboard(lines.join('\r\n'));
  }

  protected pay(): void {
    this.actionService.handleContragentAction('create_transfer', this.contragent(), this.account());
  }
}
