import { Component } from '@angular/core';
import { HistorySettings } from '@/core/settings';
import { DocumentIdentity, DocumentType, findName } from '@/documents';
import type { HistoryListOptions } from '@/history';
import { HistoryListComponent } from '@/history/views';
import { PageComponent } from '@/ui/shell';

/** What the company has asked the bank for. Acquiring, the salary project and SMS for accounts have lists of their own. */
@Component({
  selector: 'vn-claims-page',
  imports: [HistoryListComponent, PageComponent],
  template: `<vn-page title="Заявки"><history-list [options]="options" /></vn-page>`,
})
export class ClaimsPage {
  protected readonly options: Partial<HistoryListOptions> = {
    docParams: HistorySettings.Instance.Claims.DocumentTypes.flatMap(
      (name) => findName(DocumentType, name) ?? [],
    ).map((kind) => new DocumentIdentity(kind === 'client_request' ? 'qorsaul_req' : 'qorsaul', kind)),
    typeCodes: ['reqSMSinfo', 'req3DS'],
    // The bank may work on a request for months.
    months: 12,
    withoutFilter: true,
    withoutGroups: true,
    statementDisable: true,
    hasCheckBox: false,
    captionForEmptyList: 'У вас пока нет заявок',
  };
}
