import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { catchError, defaultIfEmpty, of, switchMap } from 'rxjs';
import { DocumentFormFactoryRegistry, getPaymentParams } from '@/documents';
import { TemplateService } from '@/payments/templates';

/**
 * A payment whose form stands only on the page of its kind, such as an exchange, is made there. This is decided before
 * the navigation ends, so that back doesn't lead to a page that sends the user on again.
 */
export const ownPageGuard: CanActivateFn = ({ paramMap }) => {
  const [router, registry] = [inject(Router), inject(DocumentFormFactoryRegistry)];
  const id = paramMap.get('id') ?? '';
  return inject(TemplateService)
    .getById(id)
    .pipe(
      switchMap(async (template) => {
        const payment = template?.DocumentDetail;
        const page = payment && getPaymentParams(payment, 'template', id);
        return !page || (await registry.getFormForDocument(payment)) ? true : router.createUrlTree(page);
      }),
      // The page tells why the template didn't come.
      catchError(() => of(true)),
      defaultIfEmpty(true),
    );
};
