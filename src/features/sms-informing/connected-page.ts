import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { debounceTime } from 'rxjs';
import { SettingsRegistry } from '@/core/settings';
import { escapeHtml } from '@/core/utilities';
import { HistoryService } from '@/history';
import type { HistoryListOptions } from '@/history';
import { SimpleCorporateHistoryListComponent } from '@/history/views';
import { AccountModel, SwitchState } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { NotificationHistoryItemComponent } from './account-item';
import { changeClaim, shortNumber, switchOffText } from './claim';
import { SettingNotificationContainer } from './setting-notification-container';
import { SettingRequestService } from './setting-request-service';
import { SmsOverviewService, clientRequests } from './sms-overview-service';

/** The accounts with their SMS informing and the claims of the last month, or an invitation to connect it. */
@Component({
  selector: 'settings-notifications-connected',
  imports: [
    EmptyListComponent,
    LoadedComponent,
    NotificationHistoryItemComponent,
    PageComponent,
    SimpleCorporateHistoryListComponent,
    UiButtonComponent,
  ],
  templateUrl: './connected-page.html',
})
export class SettingsNotificationsConnectedPage {
  private readonly overviewService = inject(SmsOverviewService);
  private readonly claims = inject(SettingRequestService);
  private readonly claimed = inject(SettingNotificationContainer);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);

  protected readonly smsTariffsOption = SettingsRegistry.Instance.Links.smsTarifs;
  protected readonly historyOptions: Partial<HistoryListOptions> = {
    docParams: [clientRequests],
    typeCodes: ['reqACCsms'],
    withoutFilter: true,
  };
  protected readonly overview = new CompanyData({
    load: () => this.overviewService.load(),
    reloadOn: inject(HistoryService).onDocumentListChange().pipe(debounceTime(1000)),
  });
  /** Read anew with each load: a switch-off changes its account in place. */
  protected readonly items = computed(() =>
    this.overview.value()?.accounts.map((account) => ({
      account,
      state: account.SmsInformOn,
      phones: account.SmsInformPhones,
    })),
  );

  ionViewWillEnter(): void {
    if (!this.overview.isLoading()) {
      this.overview.load();
    }
  }

  protected createSMSInformClaim(account?: AccountModel): void {
    if (this.items()?.length) {
      void this.navigation.navigateForward('/cabinet/settings/notifications/create-claims', {
        queryParams: account && { accountNumber: account.Number },
      });
    } else {
      this.modalService.showError('Нет доступных расчетных счетов');
    }
  }

  protected async switchOff(account: AccountModel): Promise<void> {
    const name = escapeHtml(`${account.Info} ${shortNumber(account)}`);
    const isWanted = await this.modalService.confirm({
      title: 'Внимание!',
      message: `Данное действие отключит услугу<br> СМС-информирования от счета:<br> «${name}»`,
      yes: 'Продолжить',
    });
    if (isWanted && (await this.claims.file(changeClaim(account, []), switchOffText)) === 'sent') {
      account.SmsInformOn = SwitchState.Off;
      account.SmsInformPhones = [];
      this.claimed.deleteNumber(account.Number);
      this.overview.load();
    }
  }
}
