import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { EMPTY, Observable } from 'rxjs';
import { escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { PaymentTemplate, TemplateServiceBase } from '../abstract/template-service-base';
import { ActionRunner, awaitDeletion } from './action-runner';
import { getTemplatePaymentPage } from './document-routes';

const templates = '/cabinet/template';

/**
 * What can be done with payment templates from lists, details and menus. Each action starts at once and says itself how
 * it ended. Its stream delivers once when it was done, and ends without a value when it wasn't.
 */
@Injectable({ providedIn: 'root' })
export class TemplateActionService {
  private readonly templateService = inject(TemplateServiceBase);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly runner = inject(ActionRunner);

  toList(): void {
    void this.navigation.navigateForward([templates, 'list']);
  }

  /** The template's page, which opens on paying by it. */
  toDetail(id: string): Observable<void> {
    return this.toTemplatePay(id);
  }

  toTemplatePay(id: string): Observable<void> {
    return this.open(id, () => [templates, 'details', id, 'pay']);
  }

  toHistory(id: string): Observable<void> {
    return this.open(id, () => [templates, 'details', id, 'history']);
  }

  toEdit(id: string): Observable<void> {
    return this.open(id, (template) => (hasPages(template) ? [templates, 'details', id, 'edit'] : undefined));
  }

  /** The form for regular payments by the template. */
  createTemplatePlan(id: string): Observable<void> {
    return this.open(id, (template) =>
      hasPages(template) ? [templates, 'autopay', 'create', id] : undefined,
    );
  }

  /** Marking a payment as planned has no page of its own: the user is told so, and it is never done. */
  toSetPlanned(): Observable<void> {
    void this.navigation.navigateForward(['/cabinet/main/develop']);
    return EMPTY;
  }

  /** The ordinary form of the template's kind of payment, filled from the template. */
  toPayment(id: string): Observable<void> {
    return this.open(id, ({ DocumentDetail }) => getTemplatePaymentPage(DocumentDetail, id));
  }

  deleteTemplate(id: string): Observable<void> {
    return this.runner.run(async () => {
      const name = await this.getName(id);
      const question = `Вы действительно хотите удалить шаблон "${name}"?`;
      if (name === undefined || !(await this.runner.askToDelete('Удаление шаблона', question, true))) {
        return false;
      }
      await awaitDeletion(this.templateService.deleteTemplate(id), {
        refused: 'Шаблон не удален',
        unanswered: 'Если шаблон ещё есть в списке шаблонов или автоплатежей, удалите его ещё раз.',
        name,
      }).catch((error: unknown) => {
        this.templateService.templateListChange();
        throw error;
      });
      this.modalService.showSuccess('Шаблон удален.');
      return true;
    });
  }

  /** Ends the regular payments by the template. */
  deleteTemplatePlan(id: string): Observable<void> {
    return this.runner.run(async () => {
      const name = await this.getName(id);
      const question = `Вы действительно хотите удалить график автоплатежа "${name}"?`;
      if (name === undefined || !(await this.runner.askToDelete('Удаление графика автоплатежа', question))) {
        return false;
      }
      try {
        await awaitDeletion(this.templateService.deleteRegularTemplate(id), {
          refused: 'График автоплатежа не удален',
          unanswered: 'Удалён ли график автоплатежа, покажет список автоплатежей.',
          name,
        });
      } finally {
        this.templateService.templateListChange();
      }
      this.modalService.showSuccess('График автоплатежа удален.');
      return true;
    });
  }

  private open(id: string, getRoute: (template: PaymentTemplate) => string[] | undefined): Observable<void> {
    return this.runner.open(async () => {
      const template = await this.find(id);
      return { route: template && getRoute(template) };
    });
  }

  /** The template's name as markup; none when there is no such template. */
  private async getName(id: string): Promise<string | undefined> {
    const template = await this.find(id);
    return template && escapeHtml(template.TemplateDescription.Name ?? '');
  }

  private async find(id: string): Promise<PaymentTemplate | undefined> {
    return id ? firstValueIfAny(this.templateService.getById(id)) : undefined;
  }
}

/** A payment for a service has no form in this app, so its template can neither be changed nor planned. */
function hasPages({ DocType }: PaymentTemplate): boolean {
  return DocType !== 'doc_service';
}
