import { Routes } from '@angular/router';
import { PushInboxPage } from './history/push-inbox-page';
import { PushMessagePage } from './history/push-message-page';

export const pushRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list/inbox' },
  { path: 'list', pathMatch: 'full', redirectTo: 'list/inbox' },
  { path: 'list/inbox', component: PushInboxPage },
  { path: 'detail/:id', component: PushMessagePage },
];
