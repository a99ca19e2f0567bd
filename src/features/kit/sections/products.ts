/*
 * Shows the logged-in user, the product pictures and one card for each product of a list that
 * reloads whenever products change. The section loads the list and hands each product to a card as
 * its input. A card takes its model and menu handling from its base class, and adds renaming
 * through a dialog and sharing or copying the requisites as text.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, startWith, switchMap } from 'rxjs';
import {
  ProductContextMenuComponent,
  ProductItemBase,
  ProductRenameModalComponent,
  ProductService,
  RequisitesSharing,
  accountRequisitesText,
  productPictures,
} from '@/products';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { UserMenuBase, UserProfileComponent, UserService } from '@/user';
import { Sample, SectionPage } from '@/ui/showcase';

/** A product with all that it offers. */
@Component({
  selector: 'vn-sample-product',
  imports: [ProductContextMenuComponent, UiButtonComponent],
  template: `
    <div class="row">
      @if (model().ImageSrc) {
        <img alt="" width="40" height="40" [src]="model().ImageSrc" />
      }
      <span class="row__text">
        {{ model().Title }} {{ model().SmallNumber }}
        <span class="text-small">{{ model().Hidden ? 'Скрыт' : model().getDepositDateCaption() }}</span>
      </span>
    </div>
    <product-context-menu [items]="model().ProductActions" (select)="selectMenu($event)" />
    <vn-ui-button type="link" (onClick)="rename()">Редактировать</vn-ui-button>
    <vn-ui-button type="link" (onClick)="sharing.share(requisites())">Поделиться</vn-ui-button>
    <vn-ui-button type="link" (onClick)="sharing.copyToClipboard(requisites())"
      >Скопировать реквизиты</vn-ui-button
    >
  `,
  host: {
    class: 'card',
    role: 'group',
    '[attr.aria-label]': 'model().Title',
    style: 'display: block; overflow: hidden',
  },
})
export class SampleProduct extends ProductItemBase {
  /**
   * Not private, since the template calls it directly with the text from `requisites`.
   */
  protected readonly sharing = inject(RequisitesSharing);

  private readonly modalService = inject(ModalService);
  private readonly userService = inject(UserService);

  /**
   * Built anew at each click, so the text reflects the product and the organization as they are at
   * that moment.
   */
  protected requisites(): string {
    return accountRequisitesText(this.model().Model, this.userService.Organization);
  }

  protected rename(): void {
    // The dialog's result is not used here, and `void` marks the promise as deliberately not
    // awaited.
    void this.modalService.open(ProductRenameModalComponent, { product: this.model().Model });
  }
}

/** The user who is logged in, the company's products with their menus, and the products' pictures. */
@Component({
  selector: 'vn-products-section',
  imports: [Sample, SampleProduct, SectionPage, UserProfileComponent],
  template: `
    <vn-section title="Пользователь и продукты">
      @if (UserModel(); as user) {
        <vn-sample [title]="WelcomeTitle() + ', ' + user.Firstname + ' · ' + user.Phone">
          <vn-user-profile [CurrentUser]="User()" />
        </vn-sample>
      }
      <vn-sample title="Картинки">
        @for (picture of pictures; track picture[0]) {
          <img height="40" [alt]="picture[0]" [src]="picture[1]" />
        }
      </vn-sample>
      @for (product of products(); track product.Id) {
        <vn-sample-product [product]="product" />
      }
    </vn-section>
  `,
  styles: `
    img {
      display: inline-block;
      margin: var(--s1);
    }
  `,
})
export class ProductsSection extends UserMenuBase {
  private readonly productService = inject(ProductService);
  /**
   * `startWith` triggers the first load without waiting for a change. `switchMap` drops a load
   * still under way when another change comes, so an older answer can't overwrite a newer one.
   * `catchError` sits on the inner stream: a failed load ends quietly, the last list stays, and
   * the next change loads again.
   */
  private readonly list = toSignal(
    this.productService.onProductChange().pipe(
      startWith(undefined),
      switchMap(() => this.productService.getList({ withTransfers: true }).pipe(catchError(() => EMPTY))),
    ),
  );

  protected readonly products = computed(() => this.list()?.AllProducts);
  /**
   * Entries are pairs of name and address. Those without an address are dropped, as the template
   * would otherwise draw an image with no source.
   */
  protected readonly pictures = Object.entries(productPictures).filter(([, address]) => address);
}
