import { inject } from '@angular/core';
import { DocumentFactoryRegistry } from '@/documents/basic';
import { orderKinds } from '@/requests/orders/kinds';

export function joinCabinet(): void {
  const factories = inject(DocumentFactoryRegistry);
  factories.addLazy(['client_request'], () =>
    import('@/requests').then((m) => m.ClientRequestDocumentFactory),
  );
  factories.addLazy(orderKinds, () => import('@/requests/orders').then((m) => m.OrderModelFactory));
}
