import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
import { DocumentFormManagerBase } from '@/documents';
import { EnquiryForm } from './enquiry-form';

/** Gives the form of an enquiry what it needs from the bank. Saving, signing, copying and editing are the base's. */
@Injectable({ providedIn: 'root' })
export class EnquiryFormManager extends DocumentFormManagerBase<EnquiryForm> {
  protected override readonly UseDeleteOnCancel = true;

  protected override fillModel(form: EnquiryForm): Observable<EnquiryForm> {
    return this.signingFormManagerService.canSign(form).pipe(
      map((canSign) => {
        form.setButtonModel(canSign ? ['save_and_sign', 'only_save'] : ['only_save']);
        return form;
      }),
    );
  }
}
