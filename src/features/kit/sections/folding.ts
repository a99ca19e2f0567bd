/*
 * Supplies state and sample data for parts that fold, cut off or gradually reveal their content.
 * The behaviour lives in the imported components and directives; the class only keeps signals for
 * the template and two lists long enough to need shortening.
 */
import { Component, signal } from '@angular/core';
import {
  AccordeonComponent,
  AccordionDirective,
  BlurEllipsisDirective,
  ExpandableDirective,
  ExpandableItemDirective,
  LastForDirective,
  LoadMoreListComponent,
  TogglePropertyDirective,
} from '@/ui/extras';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-folding-section',
  imports: [
    AccordeonComponent,
    AccordionDirective,
    BlurEllipsisDirective,
    ExpandableDirective,
    ExpandableItemDirective,
    LastForDirective,
    LoadMoreListComponent,
    Sample,
    SectionPage,
    TogglePropertyDirective,
    UiButtonComponent,
  ],
  templateUrl: './folding.html',
  styles: `
    .tags {
      display: flex;
      flex-wrap: wrap;
      align-content: start;
      gap: var(--s2);
    }
  `,
})
export class FoldingSection {
  protected readonly isOpen = signal(false);
  protected readonly hasMoreKinds = signal(false);
  protected readonly showsAllKinds = signal(false);
  protected readonly kinds = [
    'Платежи',
    'Налоги',
    'Зарплата',
    'Валюта',
    'Депозиты',
    'Кредиты',
    'Карты',
    'Эквайринг',
    'Письма',
    'Выписки',
    'Справки',
    'Заявки',
  ];
  /**
   * Fourteen generated names, numbered from 1 because the index starts at 0.
   */
  protected readonly payees = Array.from({ length: 14 }, (_, index) => `ООО «Контрагент ${index + 1}»`);
  /**
   * Starts empty and is kept apart from `payees`, so the full list stays untouched whatever part
   * is on show.
   */
  protected readonly shownPayees = signal<string[]>([]);
  protected readonly lastDrawn = signal('');
}
