import { inject } from '@angular/core';
import { SkeletonService } from '@/core/tasks';
import { DocumentKinds, DocumentService, HistoryBaseService, RevokeRequestFactory } from '@/documents/basic';
import * as accounts from '@/features/accounts/cabinet';
import * as acquiring from '@/features/acquiring/cabinet';
import * as cards from '@/features/cards/cabinet';
import * as chat from '@/features/chat/cabinet';
import * as claims from '@/features/claims/cabinet';
import * as credits from '@/features/credits/cabinet';
import * as currencyControl from '@/features/currency-control/cabinet';
import * as currencyExchange from '@/features/currency-exchange/cabinet';
import * as deposits from '@/features/deposits/cabinet';
import * as mail from '@/features/mail/cabinet';
import * as offices from '@/features/offices/cabinet';
import * as payControl from '@/features/pay-control/cabinet';
import * as paymentRequests from '@/features/payment-requests/cabinet';
import * as payments from '@/features/payments/cabinet';
import * as push from '@/features/push/cabinet';
import * as salaryProject from '@/features/salary-project/cabinet';
import * as sampleDocument from '@/features/sample-document/cabinet';
import * as templates from '@/features/templates/cabinet';
import * as token from '@/features/token/cabinet';
import { HistoryService } from '@/history';
import { ProductAvailableActionsService } from '@/products';
import { PushMessagingService, followAttachmentSize } from '@/user';
import { CatchUp } from '@/user/presence';
import { supply } from './late-services';

/** The `joinCabinet` of each registers what the rest of the cabinet needs of the feature. It loads no page. */
const features = [
  accounts,
  acquiring,
  cards,
  chat,
  claims,
  credits,
  currencyControl,
  currencyExchange,
  deposits,
  mail,
  offices,
  payControl,
  paymentRequests,
  payments,
  push,
  salaryProject,
  templates,
  token,
  ...(DEVELOPER_TOOLS ? [sampleDocument] : []),
];

/** What works by itself while the cabinet is open. */
export function startCabinetServices(): void {
  supply([[HistoryBaseService, HistoryService]]);
  inject(DocumentKinds).add({ request_cancel: {} }, async () => RevokeRequestFactory);
  const documents = inject(DocumentService);
  inject(ProductAvailableActionsService).setTransferSource(() =>
    documents.getAffordableProducts('doc_platpor'),
  );
  followAttachmentSize();
  inject(CatchUp).watch();
  for (const feature of features) {
    feature.joinCabinet();
  }
  if (DEVELOPER_TOOLS) {
    // Otherwise only the tabs end the first waiting shapes, and the page that a developer reloads opens without them.
    inject(SkeletonService).OnInit.next(true);
  }
  // Last, so that the notice which started the app finds its feature listening.
  inject(PushMessagingService).start();
}
