/*
 * Joins the routes, the document kind, the handler and the first documents of client requests into
 * one area. The kind looks a handler up by the code of the form, so the key `reqAQR` must equal
 * that code.
 */
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import type { Area } from '../core/area.ts';
import type { RequestHandling } from '../core/client-requests.ts';
import { isoDay } from '../core/days.ts';
import { firstClaims } from './first-claims.ts';
import { clientRequestKind } from './request-kind.ts';
import { requestRoutes } from './request-routes.ts';

/** The first request for acquiring that is carried out makes the agreement. */
function acquiring(bank: Bank): RequestHandling {
  return {
    // A returned text declines the request and becomes its reason; `undefined` lets it through.
    execute: ({ companyId }, { id }) => {
      const organization = bank.get(Organizations).get(companyId);
      if (!organization || organization.blockInfos) {
        return 'Операции по счетам организации приостановлены';
      }
      // `??=` keeps an existing agreement, so a second request changes neither its number nor its
      // date.
      organization.acquiringAgreementNumber ??= `ЭК-${id}`;
      organization.acquiringAgreementDate ??= isoDay(new Date());
      return undefined;
    },
  };
}

/** Client requests: their types, and the branches that take them. */
export const requests: Area = {
  routes: requestRoutes,
  kinds: (bank) => ({ client_request: clientRequestKind(bank) }),
  clientRequests: (bank) => ({ reqAQR: acquiring(bank) }),
  firstDocuments: firstClaims,
};
