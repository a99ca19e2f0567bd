import { Component, inject, signal } from '@angular/core';
import { concatMap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DateUtils } from '@/core/utilities';
import { PayControlCertificateInfo, PayControlService } from '@/signing/pay-control';
import { DetailRow, EmptyListComponent, ProductInfoTableComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, LoaderComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';

/** What the bank knows of the user's key. */
@Component({
  selector: 'vn-pay-control-about-page',
  imports: [
    ContentComponent,
    EmptyListComponent,
    LoaderComponent,
    NavbarComponent,
    PageContentComponent,
    ProductInfoTableComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-content>
      <vn-navbar title="О ключе" />
      <page-content>
        @if (rows(); as rows) {
          <div class="card card_pad"><vn-product-info-table [model]="rows" /></div>
        } @else if (isFailed()) {
          <div class="card">
            <empty-list icon="warning" title="Не удалось получить данные о ключе">
              <vn-ui-button type="link" (onClick)="load()">Повторить</vn-ui-button>
            </empty-list>
          </div>
        } @else {
          <loader loading />
        }
      </page-content>
    </vn-content>
  `,
})
export class PayControlAboutPage {
  protected readonly rows = signal<DetailRow[] | undefined>(undefined);
  protected readonly isFailed = signal(false);

  private readonly payControlService = inject(PayControlService);
  private readonly certificateId = routeParameters().params['id'] ?? '';

  constructor() {
    this.load();
  }

  protected load(): void {
    this.isFailed.set(false);
    this.payControlService
      .getPayControlUserInfo(this.certificateId)
      .pipe(concatMap(() => this.payControlService.getPayControlCertInfo(this.certificateId, false)))
      .subscribe({
        next: (key) => this.rows.set(describeKey(key)),
        error: () => this.isFailed.set(true),
      });
  }
}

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
