import { Component } from '@angular/core';
import { DocumentIdentity } from '@/documents';
import { HistoryListOptions } from '@/history';
import { SimpleCorporateHistoryListComponent } from '@/history/views';

/** The certificates that the user has asked for. */
@Component({
  selector: 'certificates-history',
  imports: [SimpleCorporateHistoryListComponent],
  template: `
    <h2 class="stack__title">История заявок</h2>
    <vn-simple-corporate-history-list [options]="options" />
  `,
  host: { class: 'stack' },
})
export class CertificatesHistoryComponent {
  protected readonly options: Partial<HistoryListOptions> = {
    docParams: [new DocumentIdentity('doc', 'cert_req'), new DocumentIdentity('doc', 'cert_regen_req')],
    captionForEmptyList: 'Заявок пока нет',
    withoutFilter: true,
  };
}
