/*
 * Shows minimum balances, account opening and SMS subscriptions as samples, fed by the real
 * services. Three separate CompanyData loads feed the three samples, so one can fail without the
 * others. The first account is joined with its agreements and operations into one view model for
 * the badge. Tapping a program starts an application and ends in a dialog.
 */
import { Component, inject } from '@angular/core';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { AccountModel } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import { AccountProductModel } from '../account-product-model';
import { AccountService } from '../account-service';
import { AccountInfoBadgeComponent } from '../account/account-info-badge';
import { NsoAgreementModel } from '../minimum-balance/nso-agreement-model';
import { NsoService } from '../minimum-balance/nso-service';
import { NsoSummaryModel } from '../minimum-balance/nso-summary-model';
import { AccountProductsService } from '../opening/account-products-service';
import type { AccountProgramItem } from '../opening/account-programs';
import { SmsInformService } from '../sms-informing/sms-inform-service';

/** Stands in for the company's agreements while the settings name no address for them. */
const sampleAgreement = new NsoAgreementModel({ balance: '300000' });

/** What accounts have that no page shows. */
@Component({
  selector: 'vn-accounts-section',
  imports: [AccountInfoBadgeComponent, LoadedComponent, Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Счета">
      <vn-sample title="Неснижаемый остаток">
        <vn-loaded [data]="withMinimum" failedTitle="Не удалось загрузить счет">
          @if (withMinimum.value(); as account) {
            <account-info-badge [model]="account" />
          }
        </vn-loaded>
      </vn-sample>
      <vn-sample title="Открытие счета">
        <vn-loaded [data]="programs" failedTitle="Не удалось загрузить программы">
          <div class="card card_pad stack stack_close">
            @for (group of programs.value(); track group.Title) {
              <h3 class="text-strong">{{ group.Title }}</h3>
              @for (program of group.Items; track program.Id) {
                <vn-ui-button type="link" [loading]="program.Loading()" (onClick)="openAccount(program)">
                  {{ program.Title }}
                </vn-ui-button>
              }
            }
          </div>
        </vn-loaded>
      </vn-sample>
      <vn-sample title="SMS-информирование">
        <vn-loaded
          [data]="subscriptions"
          failedTitle="Не удалось загрузить подписки"
          emptyTitle="Подписок нет"
        >
          @for (sms of subscriptions.value(); track sms.Id) {
            <p class="card card_pad">
              {{ sms.AccNumber }}: {{ sms.Phone }}, {{ sms.OperationType }}, {{ sms.InformType }}
            </p>
          }
        </vn-loaded>
      </vn-sample>
    </vn-section>
  `,
})
export class AccountsSection {
  private readonly accountService = inject(AccountService);
  private readonly nsoService = inject(NsoService);
  private readonly smsService = inject(SmsInformService);
  private readonly opening = inject(AccountProductsService);
  private readonly modalService = inject(ModalService);

  /**
   * Only the first account of the list is used, and with no accounts the result is undefined, so
   * the template draws no badge. switchMap drops the answers for an earlier account if the list
   * emits again.
   */
  protected readonly withMinimum = new CompanyData({
    load: () =>
      this.accountService
        .getAccounts()
        .pipe(switchMap(([first]) => (first ? this.loadMinimumBalance(first) : of(undefined)))),
  });
  /**
   * The groups hold the same program objects that openAccount receives, so a change of Loading on
   * one of them shows on its button.
   */
  protected readonly programs = new CompanyData({ load: () => this.opening.initializeModel() });
  protected readonly subscriptions = new CompanyData({ load: () => this.smsService.getSmsInformAccounts() });

  protected openAccount(program: AccountProgramItem): void {
    // The subscription is what starts the work. Without the user's consent the stream completes
    // with no value, so neither dialog opens; the success message appears only after a value, that
    // is, once the request has gone out.
    this.opening.createDocument(program, true).subscribe({
      next: () => this.modalService.showSuccess('Заявление отправлено в банк.'),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }

  private loadMinimumBalance(account: AccountModel) {
    // Both answers are needed for one summary, so nothing comes until both streams complete, and a
    // failure of either fails the whole sample.
    return forkJoin([
      this.nsoService.getNsoContracts(),
      this.nsoService.getNsoOperations(account.Number),
    ]).pipe(
      map(
        ([known, operations]) =>
          new NsoSummaryModel(known.length ? known : [sampleAgreement], account, operations),
      ),
      map((summary) => new AccountProductModel(account, true, summary)),
    );
  }
}
