import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { TransferKind, TransferKindsComponent, TransferKindsMenu } from '@/payments';
import { PageComponent } from '@/ui/shell';

/** The kinds of payment of which a template can be made. */
@Component({
  selector: 'vn-template-create-menu-page',
  imports: [PageComponent, TransferKindsComponent],
  template: `
    <vn-page title="Добавить шаблон">
      <vn-transfer-kinds class="card" [kinds]="kinds" (choose)="open($event)" />
    </vn-page>
  `,
})
export class TemplateCreateMenuPage {
  protected readonly kinds = Object.values<TransferKind>(TransferKindsMenu).filter(
    (kind) => kind.createTemplate,
  );

  private readonly navigation = inject(NavController);

  protected open({ createTemplate = [''] }: TransferKind): void {
    void this.navigation.navigateForward([...createTemplate]);
  }
}
