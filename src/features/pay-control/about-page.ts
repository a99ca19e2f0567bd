/*
 * Loads the details of one PayControl key and shows them as a table, with the certificate's id
 * taken from the route. Two calls run in turn, and describeKey makes the rows from the answer to
 * the second; the template waits on the same rows object for loading and failure.
 */
import { Component, inject } from '@angular/core';
import { concatMap, map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DateUtils } from '@/core/utilities';
import { PayControlCertificateInfo, PayControlService } from '@/signing/pay-control';
import { DetailRow, ProductInfoTableComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';

/** What the bank knows of the user's key. */
@Component({
  selector: 'vn-pay-control-about-page',
  imports: [LoadedComponent, PageComponent, ProductInfoTableComponent],
  template: `
    <vn-page title="О ключе">
      <vn-loaded [data]="rows" failedTitle="Не удалось получить данные о ключе">
        @if (rows.value(); as rows) {
          <div class="card card_pad"><vn-product-info-table [model]="rows" /></div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class PayControlAboutPage {
  private readonly payControlService = inject(PayControlService);
  /**
   * Read once, when the page is created; a route without the parameter gives an empty id, which
   * goes into both calls.
   */
  private readonly certificateId = routeParameters().params['id'] ?? '';

  protected readonly rows = new CompanyData({
    // The certificate is asked for only after the first call has answered. That answer's content
    // isn't used, but an error in it ends the load before the second call.
    load: () =>
      this.payControlService.getPayControlUserInfo(this.certificateId).pipe(
        concatMap(() => this.payControlService.getPayControlCertInfo(this.certificateId, false)),
        map(describeKey),
      ),
  });
}

/**
 * Missing texts become a dash, so the table keeps its seven rows. The start date is formatted
 * here, while the end date arrives as text.
 */
function describeKey(key: PayControlCertificateInfo): DetailRow[] {
  return [
    new DetailRow('ФИО владельца ключа', key.SubjectName || '—'),
    new DetailRow('Идентификатор устройства', key.DeviceId || '—'),
    new DetailRow('Начало срока действия', DateUtils.toShortDate(key.ValidFrom)),
    new DetailRow('Окончание срока действия', key.FormatedExpirationDate || '—'),
    new DetailRow('Идентификатор системы', key.SystemId || '—'),
    new DetailRow('Идентификатор пользователя', key.UserId || '—'),
    new DetailRow('Текст открытого ключа', key.PublicKey || '—'),
  ];
}
