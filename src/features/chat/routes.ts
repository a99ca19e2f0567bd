import { Routes } from '@angular/router';
import { WebChatPage } from './web-chat-page';

export const chatRoutes: Routes = [{ path: '', pathMatch: 'full', component: WebChatPage }];
