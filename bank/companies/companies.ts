/*
 * Lists the companies a user works with, switches the active one, and gives a company's requisites
 * and the user's own details. Two sources meet here: the `User` carries the companies and the id
 * of the active one, while `Organizations` keeps further requisites by company id. Listing,
 * reading and switching the active company go through `companyOf`, so an id outside the user's
 * list ends in a refusal. Yes-or-no values such as `active` and `resident` go out as text, not as
 * booleans.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import type { User } from '../core/users.ts';

/** What the bank knows about a company beside its name. */
interface Organization {
  /**
   * Takes the place of the company's plain name, which the organization route first puts under the
   * same key.
   */
  fullName: string;
  intName: string;
  /**
   * Left out for the sole trader 1002, and then absent from the requisites as well.
   */
  KPP?: string;
  /** The KPPs of the company's branches. */
  additionalKpp?: string[];
  OGRN: string;
  lawAddress: string;
  intAddress: string;
  lawCity: string;
  lawRegion: string;
  phone: string;
  branchCodeRef: string;
  extCorporateRef: string;
  paymentByCredit?: string;
  paymentContractNumber?: string;
  paymentContractDate?: string;
  acquiringAgreementNumber?: string;
  acquiringAgreementDate?: string;
  konturFocusSubscr?: string;
  /**
   * Its presence alone adds the error code to the requisites. Even an empty array would do so,
   * being truthy, so a company that is not blocked must leave the field out.
   */
  blockInfos?: { blockTypeCaption: string; blockAddInfo: string } | object[];
}

/** The bank stops a company's payments: its requisites then come with this code. */
const blockedCode = '1030';

export class Organizations {
  private readonly all = new Map<string, Organization>([
    [
      '1001',
      {
        fullName: 'Общество с ограниченной ответственностью "Ромашка"',
        intName: 'ROMASHKA LLC',
        KPP: '770901001',
        additionalKpp: ['502445001'],
        OGRN: '1157746123457',
        lawAddress: '109004, г. Москва, ул. Николоямская, д. 40, стр. 1',
        intAddress: '40-1 Nikoloyamskaya str., Moscow, 109004, Russia',
        lawCity: 'Москва',
        lawRegion: 'г. Москва',
        phone: '+7 (495) 912-33-10',
        branchCodeRef: '0120',
        extCorporateRef: 'CORP-1001',
        paymentByCredit: 'true',
        paymentContractNumber: 'ЗП-2024/118',
        paymentContractDate: '2024-02-12',
      },
    ],
    [
      '1002',
      {
        fullName: 'Индивидуальный предприниматель Иванова Анна Сергеевна',
        intName: 'IP IVANOVA ANNA',
        OGRN: '319774600123453',
        lawAddress: '109004, г. Москва, ул. Станиславского, д. 12, кв. 7',
        intAddress: '12-7 Stanislavskogo str., Moscow, 109004, Russia',
        lawCity: 'Москва',
        lawRegion: 'г. Москва',
        phone: '+7 (912) 123-45-89',
        branchCodeRef: '0120',
        extCorporateRef: 'CORP-1002',
      },
    ],
    [
      '1003',
      {
        fullName: 'Общество с ограниченной ответственностью "Лютик"',
        intName: 'LUTIK LLC',
        KPP: '770901001',
        OGRN: '1127746987653',
        lawAddress: '109147, г. Москва, ул. Воронцовская, д. 21',
        intAddress: '21 Vorontsovskaya str., Moscow, 109147, Russia',
        lawCity: 'Москва',
        lawRegion: 'г. Москва',
        phone: '+7 (495) 911-02-77',
        branchCodeRef: '0120',
        extCorporateRef: 'CORP-1003',
        blockInfos: {
          blockTypeCaption: 'Операции приостановлены по решению налогового органа',
          blockAddInfo: 'Обратитесь в ИФНС № 9 по г. Москве',
        },
      },
    ],
    [
      '1004',
      {
        fullName: 'Общество с ограниченной ответственностью "Клевер"',
        intName: 'KLEVER LLC',
        KPP: '770901001',
        OGRN: '1167746320851',
        lawAddress: '109004, г. Москва, ул. Земляной Вал, д. 64',
        intAddress: '64 Zemlyanoy Val str., Moscow, 109004, Russia',
        lawCity: 'Москва',
        lawRegion: 'г. Москва',
        phone: '+7 (495) 915-44-04',
        branchCodeRef: '0120',
        extCorporateRef: 'CORP-1004',
      },
    ],
  ]);

  get(companyId: string): Organization | undefined {
    // An unlisted id gives undefined, not an error. The requisites then hold just what the
    // `Company` and the route's constants supply.
    return this.all.get(companyId);
  }
}

function companyOf(user: User, id: string) {
  const company = user.companies.find((candidate) => candidate.id === id);
  if (!company) {
    throw new Refusal('2101', 'Вы не работаете с этой компанией');
  }
  const active = company.id === user.activeCompanyId;
  // For the id 1001 `subjectId` is '71001'. The length of the INN alone decides the type: ten
  // digits give 'UL', any other length 'IP'.
  return {
    id: company.id,
    name: company.name,
    active: `${active}`,
    subjectId: `7${company.id}`,
    type: company.inn.length === 10 ? 'UL' : 'IP',
  };
}

export const companyRoutes: Routes = {
  'GET rest/corp/company': ({ user }) => ({
    company: asSent(user.companies.map(({ id }) => companyOf(user, id))),
  }),

  'GET rest/corp/company/active': ({ user }) => companyOf(user, user.activeCompanyId),

  'PUT rest/corp/company/change_active/:id': ({ user, params }) => {
    // `companyOf` throws before the assignment takes place, so an id that is not among the user's
    // companies leaves the active one as it was.
    user.activeCompanyId = companyOf(user, params['id']).id;
    return {};
  },

  'GET rest/corp/client_info/organization': ({ bank, company }) => {
    const known = bank.get(Organizations).get(company.id);
    // The order of the spreads matters: `known` comes last, so its `fullName` wins, while
    // `shortName` stays the company's name. Without `blockInfos` the first spread receives
    // undefined and adds nothing; for 1003 it adds the code '1030'.
    return {
      ...(known?.blockInfos && { errorCode: blockedCode }),
      shortName: company.name,
      fullName: company.name,
      INN: company.inn,
      resident: 'true',
      lawCountry: 'Россия',
      lawCountryCode: '643',
      ...known,
    };
  },

  'GET rest/corp/client_info/employee': ({ user }) => {
    // Relies on the order surname, name, patronymic with single spaces between them. A name of two
    // words leaves `patronymic` undefined, and JSON then omits it.
    const [surname, name, patronymic] = user.fullName.split(' ');
    return {
      surname,
      name,
      patronymic,
      phoneNumber: user.phone,
      email: `${user.login}@romashka.example`,
      employeePosition: 'Главный бухгалтер',
      employeeId: `E-${user.login}`,
      docSer: '4510',
      docNum: '123456',
      docDate: '2010-05-14',
      docOrgan: 'ОВД Таганского района г. Москвы',
    };
  },

  'GET rest/corp/system/property': ({ query }) =>
    query.get('resource') === 'SERVICES/SECURITY'
      ? { 'SESSION/MAX_INACTIVE_INTERVAL': '900', 'SESSION/TIMEOUT_EXPIRE_MESSAGE_SHOWTIME': '60' }
      : { 'ATTACH/MAX_TOTAL_SIZE': '5', 'ATTACH/FILESIZE_UNIT': 'MB' },
};
