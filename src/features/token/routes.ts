/*
 * Loads the crypto library page lazily, once the empty path is matched.
 */
import { Routes } from '@angular/router';

export const tokenRoutes: Routes = [
  { path: '', loadComponent: () => import('./crypto-library-page').then((m) => m.CryptoLibraryPage) },
];
