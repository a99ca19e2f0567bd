/*
 * Supplies the notices page with its two pieces of data: a flag for typing and a set of alerts,
 * one for each look. Everything else is left to the template and the kit components.
 */
import { Component, signal } from '@angular/core';
import {
  AlertAccordionComponent,
  AlertComponent,
  EmptyListComponent,
  NotificationComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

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
  styles: `
    .head {
      padding: var(--s2);
      background: var(--dark);
      color: var(--on-dark);
    }
  `,
})
export class NoticesSection {
  protected readonly isTyping = signal(false);
  /**
   * Each pair is the kind of alert, then its text.
   */
  protected readonly alerts = [
    ['default', 'Платежи после 18:00 уходят на следующий день'],
    ['error', 'Счет арестован'],
    ['success', 'Надежный контрагент'],
    ['attention', 'Документ будет исполнен на следующий рабочий день'],
    ['loading', 'Проверка контрагента...'],
  ];
}
