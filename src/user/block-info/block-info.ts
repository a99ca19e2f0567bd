import { Component, input } from '@angular/core';
import { escapeTags } from '@/core/utilities';
import { ModalComponentBase } from '@/ui/dialogs';
import { IconComponent, TextLineBreakerPipe, UiButtonComponent } from '@/ui/kit';
import { BlockInfo } from '../company/organization-model';

/** Tells the user that the bank has stopped the company's payments, and why. */
@Component({
  selector: 'block-info',
  imports: [IconComponent, TextLineBreakerPipe, UiButtonComponent],
  template: `
    <header class="modal__header">
      <vn-icon name="lock" />
      <h2 class="modal__title">Проведение расчетных операций заблокировано</h2>
    </header>
    <div class="modal__content stack stack_close">
      <p [innerHTML]="escapeTags(block().blockTypeCaption ?? '') | textLineBreakerPipe"></p>
      <p [innerHTML]="escapeTags(block().blockAddInfo ?? '') | textLineBreakerPipe"></p>
    </div>
    <footer class="modal__footer modal__footer_without-bg">
      <vn-ui-button (onClick)="cancel.next()">Понятно</vn-ui-button>
    </footer>
  `,
  styles: `
    vn-icon {
      width: 40px;
      height: 40px;
      margin-bottom: var(--s3);
      color: var(--error);
    }
  `,
})
export class BlockInfoComponent extends ModalComponentBase {
  protected readonly escapeTags = escapeTags;

  readonly block = input.required<BlockInfo>();
}
