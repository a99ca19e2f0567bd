import { Component, DestroyRef, inject } from '@angular/core';
import { map } from 'rxjs';
import { RoutingStateService, routeParameters } from '@/core/navigation';
import { ProductService } from '@/products';
import { SmsPhoneRowComponent } from '@/requests';
import { CheckboxControlComponent, SelectProductControlComponent } from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { SmsInformClaimForm } from './claim-form';
import { SettingNotificationContainer } from './setting-notification-container';
import { SettingRequestService } from './setting-request-service';

/** Connects SMS informing on the account that the address names, or on one that the user chooses. */
@Component({
  selector: 'settings-notifications-create-claims',
  imports: [
    CheckboxControlComponent,
    LoadedComponent,
    PageComponent,
    SelectProductControlComponent,
    SmsPhoneRowComponent,
    UiButtonComponent,
  ],
  templateUrl: './create-claims-page.html',
})
export class SettingsNotificationsCreateClaimsPage {
  private readonly accountNumber = routeParameters().query['accountNumber'];
  private readonly productService = inject(ProductService);
  private readonly claimed = inject(SettingNotificationContainer);
  private readonly routingState = inject(RoutingStateService);
  private readonly page = inject(DestroyRef);

  protected readonly claims = inject(SettingRequestService);
  protected readonly smsForm = new CompanyData({
    isForm: true,
    load: () =>
      this.productService.getAccountList().pipe(
        map(
          (accounts) =>
            new SmsInformClaimForm(
              accounts,
              accounts.find(({ Number }) => Number === this.accountNumber),
            ),
        ),
      ),
  });

  protected async submit(): Promise<void> {
    const form = this.smsForm.value();
    if (!form?.checkValid()) {
      return;
    }
    const claim = form.toModel();
    if (await this.claims.file(claim, 'Заявка на подключение СМС-информирования отправлена в банк.')) {
      this.claimed.addNumber(claim.Account);
      if (!this.page.destroyed) {
        this.back();
      }
    }
  }

  protected back(): void {
    void this.routingState.toBack();
  }
}
