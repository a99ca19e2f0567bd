import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IconComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';

/** Leads to the products that a company can open by itself. */
@Component({
  selector: 'vn-create-product-page',
  imports: [IconComponent, PageComponent, RouterLink],
  template: `
    <vn-page title="Открыть продукт">
      <nav class="card" aria-label="Продукты">
        @for (product of products; track product.url) {
          <a class="row" [routerLink]="product.url">
            <span class="mark"><vn-icon [name]="product.icon" /></span>
            <span class="row__text">{{ product.text }}</span>
            <vn-icon class="arrow" name="right" />
          </a>
        }
      </nav>
    </vn-page>
  `,
})
export class CreateProductPage {
  protected readonly products = [
    { text: 'Открыть депозит', icon: 'deposit', url: '/cabinet/deposit/list' },
    { text: 'Получить кредит', icon: 'percent', url: '/cabinet/credit/create' },
    { text: 'Заказать корпоративную карту', icon: 'card', url: '/cabinet/cards/create' },
  ] as const;
}
