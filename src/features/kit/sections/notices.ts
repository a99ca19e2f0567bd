import { Component } from '@angular/core';
import {
  AlertAccordionComponent,
  AlertComponent,
  EmptyListComponent,
  NotificationComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { Sample, SectionPage } from '../section-page';

@Component({
  selector: 'vn-notices-section',
  imports: [
    AlertAccordionComponent,
    AlertComponent,
    EmptyListComponent,
    NotificationComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
  ],
  templateUrl: './notices.html',
})
export class NoticesSection {
  protected readonly alerts = [
    ['default', 'Платежи после 18:00 уходят на следующий день'],
    ['error', 'Счет арестован'],
    ['success', 'Надежный контрагент'],
    ['attention', 'Документ будет исполнен на следующий рабочий день'],
    ['loading', 'Проверка контрагента...'],
  ];
}
