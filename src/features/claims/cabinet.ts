import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents';
import { HistoryLookUps } from '@/history';

/** Registers what the rest of the cabinet needs of this feature. It loads no page. */
export function joinCabinet(): void {
  const requests = () => import('@/requests');
  inject(DocumentFactoryRegistry).addLazy(['client_request'], () =>
    requests().then((m) => m.ClientRequestDocumentFactory),
  );
  inject(HistoryLookUps).add('acquiringServicesByCodes', () =>
    requests().then((m) => m.findAcquiringServices),
  );
}
