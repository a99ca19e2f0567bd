import { Component, computed, input, signal } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { EmptyListComponent, PageFixedFooterComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, LoadFailureComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { DocumentFormModelBase } from './document-form-model-base';
import { DocumentFormPage } from './document-form-page';

/**
 * Draws a page with a document's form: grey shapes until the form is there, then the form and its buttons. While one
 * of them works, the fields and the other buttons wait.
 *
 *     <vn-document-form-frame title="Заявка" [page]="this">
 *       @if (data.value(); as form) {
 *         <enquiry-form [model]="form" />
 *       }
 *     </vn-document-form-frame>
 */
@Component({
  selector: 'vn-document-form-frame',
  imports: [
    ContentComponent,
    EmptyListComponent,
    LoadFailureComponent,
    NavbarComponent,
    PageContentComponent,
    PageFixedFooterComponent,
    UiButtonComponent,
  ],
  templateUrl: './document-form-frame.html',
  styleUrl: './document-form-frame.css',
})
export class DocumentFormFrameComponent {
  readonly title = input.required<string>();
  readonly cancelText = input('Отмена');
  readonly page =
    input.required<Pick<DocumentFormPage<DocumentFormModelBase>, 'data' | 'submit' | 'toBack'>>();

  protected readonly failure = computed(() => {
    const error = this.page().data.error();
    return error ? ErrorModel.safeCast(error) : undefined;
  });
  /** The button that was pressed last. */
  protected readonly pressed = signal('');

  protected press(action = ''): void {
    this.pressed.set(action);
    void this.page().submit(action);
  }
}
