import { Component, computed, input, output } from '@angular/core';
import { ContragentType, paymentOrderPage } from '@/documents';

/** The tabs above the forms for taxes and for the customs. */
@Component({
  selector: 'vn-budget-tabs',
  template: `
    <nav class="tabs" aria-label="Вид платежа">
      @for (tab of tabs(); track tab.url) {
        <a
          [attr.aria-current]="tab.isOpen ? 'page' : null"
          [href]="tab.url"
          (click)="choose(tab.url, $event)"
          >{{ tab.title }}</a
        >
      }
    </nav>
  `,
  styles: `
    .tabs {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--s3);
      padding: 0 var(--s4) var(--s2);
    }
    a {
      display: grid;
      flex: 1 1 min-content;
      max-width: 100%;
      place-items: center;
      min-height: var(--tap);
      border-bottom: 3px solid transparent;
      color: var(--on-dark-2);
      font: var(--t-small);
      font-weight: 600;
      text-align: center;
      text-decoration: none;
    }
    [aria-current] {
      border-color: var(--accent);
      color: var(--on-dark);
    }
  `,
})
export class BudgetTabsComponent {
  /** The address below which the two forms stand. */
  readonly base = input.required<string>();
  /** The kind of payee whose form is open. */
  readonly kind = input.required<unknown>();

  /** The address of the tapped tab. */
  readonly openTab = output<string>();

  protected readonly tabs = computed(() =>
    [
      { title: 'Бюджетный/Налоговый', kind: ContragentType.NALOG },
      { title: 'Таможенный', kind: ContragentType.TAMOZH },
    ].map(({ title, kind }) => ({
      title,
      url: `${this.base()}/${paymentOrderPage(kind)}`,
      isOpen: this.kind() === kind,
    })),
  );

  protected choose(url: string, event: Event): void {
    event.preventDefault();
    this.openTab.emit(url);
  }
}
