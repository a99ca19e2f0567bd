import { Directive, Type, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NEVER, Observable, switchMap, tap } from 'rxjs';
import { RoutingStateService, routeParameters } from '@/core/navigation';
import {
  DocumentFormComponent,
  DocumentFormFactoryRegistry,
  DocumentFormManagerBase,
  DocumentFormModelBase,
  DocumentFormPage,
  DocumentModelBase,
} from '@/documents';
import { TransferPaymentOrderFormModel } from '@/payments/forms';
import { PaymentOrderModelBase } from '@/payments/orders';
import { TemplateService } from '@/payments/templates';
import { TemplateData, requireTemplate } from '../template-data';
import { autopayList, templateList } from '../template-urls';

/** A page that shows a template in the form of its kind of payment, to pay by it or to change it. */
@Directive()
export abstract class TemplateDetailsBase extends DocumentFormPage<DocumentFormModelBase> {
  protected abstract readonly editMode: boolean;

  /** Fills and saves the form of the template's kind; absent until the template is loaded. */
  protected override manager!: DocumentFormManagerBase;
  protected readonly formComponent = signal<Type<DocumentFormComponent> | null>(null);
  protected readonly templateId = routeParameters().params['id'] ?? '';
  protected readonly template = new TemplateData(this.templateId);

  protected readonly templateService = inject(TemplateService);
  private readonly registry = inject(DocumentFormFactoryRegistry);
  private readonly history = inject(RoutingStateService);
  private readonly router = inject(Router);

  /** Leaves the page of a deleted template, unless the user has gone elsewhere by then. */
  protected leaveDeleted(): void {
    if (this.router.url.includes(`/details/${this.templateId}/`)) {
      void this.history.returnTo(templateList);
    }
  }

  protected override replaceWith(url: string, options?: { info?: unknown; animated?: boolean }): void {
    if (url === templateList || url === autopayList) {
      void this.history.returnTo(url);
    } else {
      super.replaceWith(url, options);
    }
  }

  protected override fillForm(): Observable<DocumentFormModelBase> {
    return requireTemplate(this.templateService.getById(this.templateId)).pipe(
      switchMap(async ({ DocumentDetail }) => ({
        doc: DocumentDetail!,
        component: await this.registry.getFormForDocument(DocumentDetail),
        manager: await this.registry.getFormManager(DocumentDetail),
        form: await this.registry.createForm(DocumentDetail),
      })),
      switchMap(({ doc, component, manager, form }) => {
        if (!component || !manager || !form) {
          this.showWithoutForm(doc);
          return NEVER;
        }
        this.manager = manager;
        this.formComponent.set(component);
        if (form instanceof TransferPaymentOrderFormModel) {
          form.RedirectForm.subscribe((order) => this.goOnInOtherForm(order));
        }
        const params = { templateId: this.templateId, editMode: this.editMode, doc, includeSalaryAccs: true };
        return manager.initialize(form, params).pipe(tap(() => this.prepare(form)));
      }),
    );
  }

  /** Makes the filled form the page's own. */
  protected prepare(_form: DocumentFormModelBase): void {}

  /** The payee's account belongs in the form of another kind, and the user goes there with what is filled in. */
  protected abstract goOnInOtherForm(order: PaymentOrderModelBase): void;

  /** Payments of this kind, such as an exchange, have a form only on the page on which they are made. */
  protected abstract showWithoutForm(payment: DocumentModelBase): void;
}
