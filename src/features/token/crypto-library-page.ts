import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode } from '@/signing/confirmation';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { CertificatesHistoryComponent } from './certificates-history';
import { CertificatesListComponent } from './certificates-list';

/** The user's certificates, except those of PayControl, which has a page of its own. */
@Component({
  selector: 'vn-crypto-library-page',
  imports: [CertificatesHistoryComponent, CertificatesListComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="USB Токен">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить сертификаты">
        @if (data.value(); as data) {
          <div class="stack">
            <certificates-list [Certificates]="data.certificates" />
            <certificates-history />
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CryptoLibraryPage {
  private readonly cryptoLibService = inject(CryptoLibService);

  protected readonly data = new CompanyData({
    load: () =>
      this.cryptoLibService.getCryptoServicesList().pipe(
        map((all) => ({
          certificates: all.filter(({ CryptoTypeCode: type }) => type !== CryptoTypeCode.PAYCONTROL),
        })),
      ),
  });
}
