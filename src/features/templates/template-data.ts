import { inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { CompanyData } from '@/user';

/** The template of a page's address as the bank has it now. Each page has its own, so none shows another's. */
export class TemplateData extends CompanyData<TemplateModel | undefined> {
  constructor(id: string) {
    const templateService = inject(TemplateService);
    super({ load: () => templateService.getById(id), reloadOn: templateService.onTemplateChange() });
  }
}

/** Fails when the company has no such template. */
export function requireTemplate(found: Observable<TemplateModel | undefined>): Observable<TemplateModel> {
  return found.pipe(
    map((template) => {
      if (!template) {
        throw ErrorModel.notFound('Шаблон не найден');
      }
      return template;
    }),
  );
}

/** For whoever changes or renews the plan: without it, they would put another in its place unawares. */
export function requirePlan(template: TemplateModel): TemplateModel {
  if (template.IsPlanMissing) {
    throw ErrorModel.create('Не удалось загрузить график автоплатежа');
  }
  return template;
}
