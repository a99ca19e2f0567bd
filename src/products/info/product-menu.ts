/*
 * Shows a product's actions as a context menu and closes with the one tapped. The given items
 * become menu entries with an icon chosen by their code; the menu hands back a code, which is
 * matched against the items again.
 */
import { AfterViewInit, Component, computed, input, viewChild } from '@angular/core';
import { ContextMenuModalComponent, ModalPageBase } from '@/ui/dialogs';
import type { ProductActionModel } from '../actions/product-action-model';
import { productActionIcon } from '../views/product-context-menu';

/** A sheet with a product's actions. Its result is the tapped entry. */
@Component({
  selector: 'vn-product-menu',
  imports: [ContextMenuModalComponent],
  template: `<vn-context-menu-modal [actions]="actions()" />`,
})
export class ProductMenuComponent extends ModalPageBase<ProductActionModel> implements AfterViewInit {
  readonly items = input.required<readonly ProductActionModel[]>();

  protected readonly actions = computed(() =>
    this.items().map(({ Title, Action }) => ({ Title, Action, Icon: productActionIcon(Action) })),
  );

  private readonly menu = viewChild.required(ContextMenuModalComponent);

  ngAfterViewInit(): void {
    // Subscribes here because a required view query can't be read before the view exists. A code
    // that fits no item dismisses with undefined.
    this.menu().submit.subscribe((code) => this.dismiss(this.items().find(({ Action }) => Action === code)));
  }
}
