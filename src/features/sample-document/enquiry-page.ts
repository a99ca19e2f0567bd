import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import {
  ActionOutcome,
  DocumentFormFrameComponent,
  DocumentFormPage,
  StoredFilesComponent,
  requestTexts,
} from '@/documents';
import { FileUploaderControlComponent, TextareaControlComponent } from '@/ui/forms';
import { EnquiryForm } from './enquiry-form';
import { EnquiryFormManager } from './enquiry-form-manager';

/** Writes an enquiry: a new one, a copy of another, or a change of a saved one. */
@Component({
  selector: 'vn-enquiry-page',
  imports: [
    DocumentFormFrameComponent,
    FileUploaderControlComponent,
    StoredFilesComponent,
    TextareaControlComponent,
  ],
  template: `
    <vn-document-form-frame title="Запрос в банк" [page]="this">
      @if (data.value(); as form) {
        <div class="card card_pad stack">
          <textarea-control [model]="form.text" />
          <file-uploader-control [model]="form.files" />
          <vn-stored-files removable [files]="form.Attachments" (remove)="form.deleteAttach($event)" />
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class EnquiryPage extends DocumentFormPage<EnquiryForm> {
  protected override readonly manager = inject(EnquiryFormManager);
  protected override readonly texts = requestTexts;

  protected override fillForm(): Observable<EnquiryForm> {
    const { data, params } = routeParameters(this.route);
    return this.manager.initialize(new EnquiryForm(), {
      docId: params['docId'],
      editMode: !!data['editMode'],
    });
  }

  /** A draft stays in its form; what is signed can't be changed any more. */
  protected override getNextPage({ Id }: EnquiryForm, { result }: ActionOutcome): string | undefined {
    return result === 'saved' ? undefined : `/cabinet/sample-document/result/${Id}`;
  }
}
