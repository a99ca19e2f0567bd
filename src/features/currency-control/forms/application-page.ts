import { Directive } from '@angular/core';
import { Observable, tap } from 'rxjs';
import { RouteParameters, routeParameters } from '@/core/navigation';
import { DocumentFormPage, OutcomeTexts, requestTexts } from '@/documents';
import { ApplicationForm } from './application-form';

const section = '/cabinet/currency-control/documents';

/** What the user reads after a button: the document's name, and the words that agree with it. */
export function textsFor(name: string, saved = 'сохранено', sent = 'отправлено'): OutcomeTexts {
  return { ...requestTexts, saved: `${name} ${saved}.`, sent: `${name} ${sent} в банк.` };
}

/** The base of currency control's form pages. They open a new document, a saved one or its copy, and end in the list. */
@Directive()
export abstract class ApplicationPage<Form extends ApplicationForm> extends DocumentFormPage<Form> {
  protected abstract createForm(address: RouteParameters): Form;

  /** False sends the user to the list: the address names something that the form can't be made for. */
  protected isUsable(_form: Form): boolean {
    return true;
  }

  protected override fillForm(): Observable<Form> {
    const address = routeParameters(this.route);
    const params = { docId: address.params['orderId'], editMode: address.data['mode'] === 'update' };
    return this.manager.initialize(this.createForm(address), params).pipe(
      tap((form) => {
        if (!this.isUsable(form)) {
          this.replaceWith(section);
        }
      }),
    );
  }

  protected override getNextPage(): string {
    return section;
  }
}
