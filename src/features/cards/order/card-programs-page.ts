import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { CardCatalogueService } from './card-catalogue-service';

/** The cards that a company can order. */
@Component({
  selector: 'vn-card-programs-page',
  imports: [IconComponent, LoadedComponent, PageComponent, UiButtonComponent],
  template: `
    <vn-page title="Заказать корпоративную карту">
      <vn-loaded
        [data]="programs"
        failedTitle="Не удалось загрузить карты"
        emptyTitle="Сейчас банк не предлагает карт"
      >
        <div class="stack">
          @for (program of programs.value(); track program.Id) {
            <section class="card card_pad stack stack_close" [attr.aria-label]="program.Caption">
              <h2 class="text-head">{{ program.Caption }}</h2>
              @for (feature of program.FormattedDescription; track $index) {
                <div class="feature"><vn-icon name="check" /><span [innerHTML]="feature"></span></div>
              }
              <vn-ui-button type="secondary" (onClick)="order(program.Id)">Открыть</vn-ui-button>
            </section>
          }
        </div>
      </vn-loaded>
    </vn-page>
  `,
  styles: `
    .feature {
      display: flex;
      gap: var(--s2);
    }
    vn-icon {
      flex: none;
      color: var(--accent-ink);
    }
  `,
})
export class CardProgramsPage {
  protected readonly programs = new CompanyData({ load: () => this.catalogue.getCardsProducts() });

  private readonly catalogue = inject(CardCatalogueService);
  private readonly navigation = inject(NavController);

  protected order(programId: string): void {
    void this.navigation.navigateForward(['/cabinet/cards/create', programId]);
  }
}
