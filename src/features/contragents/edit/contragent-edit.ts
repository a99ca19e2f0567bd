import {
  Component,
  ElementRef,
  Injector,
  OnInit,
  afterNextRender,
  inject,
  input,
  viewChildren,
} from '@angular/core';
import { ContragentType, contragentTypeCaption } from '@/documents';
import { ContragentCheckRatingComponent } from '@/payments/rating';
import { GenericControlComponent } from '@/ui/forms';
import {
  FormGroupComponent,
  IconComponent,
  RemoveDirective,
  ScrollToControlDirective,
  UiButtonComponent,
} from '@/ui/kit';
import { ContragentEditForm, editableKinds } from './contragent-edit-form';

/** The fields of a counterparty. */
@Component({
  selector: 'contragent-edit',
  imports: [
    ContragentCheckRatingComponent,
    FormGroupComponent,
    GenericControlComponent,
    IconComponent,
    RemoveDirective,
    ScrollToControlDirective,
    UiButtonComponent,
  ],
  templateUrl: './contragent-edit.html',
  styles: `
    .chips {
      margin: calc(-1 * var(--s2)) calc(-1 * var(--s4));
      padding-right: 0;
    }
    .account {
      position: relative;
    }
    .remove {
      position: absolute;
      top: calc(-1 * var(--s3));
      right: 0;
      display: grid;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
      color: var(--ink-2);
    }
  `,
  host: { class: 'stack' },
})
export class ContragentEditComponent implements OnInit {
  readonly form = input.required<ContragentEditForm>();
  /** The user came to add an account: an empty one waits for them, in sight. */
  readonly newReq = input(false);

  protected readonly kinds = editableKinds.map((kind: ContragentType) => ({
    kind,
    title: contragentTypeCaption(kind, false),
  }));

  private readonly blocks = viewChildren<ElementRef<HTMLElement>>('block');
  private readonly injector = inject(Injector);

  ngOnInit(): void {
    if (this.newReq()) {
      // The page's scrolling area is ready a moment after its content.
      afterNextRender(() => setTimeout(() => this.showLastAccount(), 300), { injector: this.injector });
    }
  }

  private showLastAccount(): void {
    this.blocks().at(-1)?.nativeElement.scrollIntoView({ block: 'center' });
  }
}
