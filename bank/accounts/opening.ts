import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { Accounts } from '../products/accounts.ts';

export const accountPrograms = [
  { id: 1, code: 'RKO_RUR', caption: 'Расчетный счет в рублях', currCode: '810', currIsoCode: 'RUR' },
  { id: 2, code: 'RKO_USD', caption: 'Расчетный счет в долларах США', currCode: '840', currIsoCode: 'USD' },
  { id: 3, code: 'OMS_AU', caption: 'Счет в золоте', currCode: 'A98', currIsoCode: 'A98' },
];

const kind = { docModule: 'qorsafl', docType: 'request_open_acc' };

export const openingRoutes: Routes = {
  'POST rest/corp/request/process/request_open_acc': (call) => {
    const isSetup = Object.keys(call.body ?? {}).length === 0;
    const save = saving(kind.docType);
    return isSetup ? save(call) : { ...kind, ...save({ ...call, body: { ...call.body, ...kind } }) };
  },
};

export function openingKind(bank: Bank): DocumentKind {
  return {
    title: 'Заявка на открытие счета',
    working: 'send',
    setup: () => ({ docSettings: [{ name: 'REQUEST_KEY', value: '1' }] }),
    check: (fields) => void programOf(fields),
    execute(document) {
      const { caption, currCode, currIsoCode } = programOf(document);
      if (currCode.startsWith('A')) {
        return 'Металлический счет открывается в отделении банка';
      }
      bank.get(Accounts).open(document.companyId, caption, 0, { currency: currIsoCode });
      return undefined;
    },
  };
}

function programOf(fields: Fields) {
  const program = accountPrograms.find(({ id }) => `${id}` === `${fields['progContrId']}`);
  if (!program) {
    throw new Refusal('2210', 'Программа не найдена');
  }
  return program;
}
