import type { Call } from '../core/area.ts';
import { isCalculation, saving } from '../core/saving.ts';
import { Templates } from './templates.ts';

/** As `saving`, for payments: the body may also make a template, or change the one whose id it bears. */
export function savingWithTemplates(docType: string) {
  return (call: Call): object => {
    if (isCalculation(call)) {
      return saving(docType)(call);
    }
    const { bank, company, body } = call;
    const { template, createDoc, ...payment } = body ?? {};
    const fields = { docType, ...payment };
    const templates = bank.get(Templates);
    if (templates.has(company.id, fields.id)) {
      return { id: templates.changeDocument(company.id, fields.id, fields) };
    }
    const made = template && { id: templates.create(company.id, template, fields) };
    const saved = `${createDoc}` === 'false' && made ? made : saving(docType)({ ...call, body: payment });
    return { ...saved, template: made };
  };
}
