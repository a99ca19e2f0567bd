import { Component, input } from '@angular/core';
import {
  ActingCompanyComponent,
  OperationSubjectComponent,
  SecurityFormComponent,
} from '@/signing/confirmation';
import { ModalComponentBase } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';
import { SigningFormModel } from './signing-form-model';

/** The signing dialog: what is signed, the ways to do it, and what the chosen way asks for. */
@Component({
  selector: 'cm-signing',
  imports: [ActingCompanyComponent, IconComponent, OperationSubjectComponent, SecurityFormComponent],
  templateUrl: './signing.html',
  styleUrl: './signing.css',
})
export class SigningComponent extends ModalComponentBase<void> {
  readonly model = input.required<SigningFormModel>();

  /** What waits in PayControl has to be taken back first: until then the dialog says that it waits. */
  protected giveUp(model: SigningFormModel): void {
    if (!model.decline()) {
      this.cancel.next();
    }
  }
}
