import { Component } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { HistoryListComponent } from '@/history/views';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { TemplateData } from '../template-data';

/** The payments that were made by a template. */
@Component({
  selector: 'vn-template-history-page',
  imports: [HistoryListComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page [title]="template.value()?.TemplateDescription?.Name ?? 'История операций'">
      <vn-loaded [data]="template" failedTitle="Не удалось загрузить шаблон" emptyTitle="Шаблон не найден">
        @if (template.value()) {
          <history-list [options]="options" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class TemplateHistoryPage {
  protected readonly options = {
    templateId: routeParameters().params['id'] ?? '',
    months: 12,
    statementDisable: true,
  };
  protected readonly template = new TemplateData(this.options.templateId);
}
