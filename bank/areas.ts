import { appSettings } from './app-settings.ts';
import { attachments } from './attachments.ts';
import type { Area } from './bank.ts';
import { companies } from './companies.ts';
import { dictionaryArea } from './dictionaries.ts';
import { certificates } from './certificates.ts';
import { notices } from './notices.ts';
import { documentService } from './document-service.ts';
import { enquiries } from './enquiries.ts';
import { passwords } from './passwords.ts';
import { payeeDirectory } from './payee-directory.ts';
import { payControl } from './pay-control.ts';
import { pins } from './pins.ts';
import { products } from './products.ts';
import { rating } from './rating.ts';
import { session } from './session.ts';
import { signing } from './signing.ts';
import { statements } from './statements.ts';
import { templates } from './templates.ts';

/** Everything the bank answers, area by area. */
export const areas: Area[] = [
  appSettings,
  session,
  passwords,
  pins,
  companies,
  products,
  dictionaryArea,
  certificates,
  signing,
  payControl,
  notices,
  // Before the documents, whose print forms have paths of the same shape.
  statements,
  documentService,
  attachments,
  enquiries,
  payeeDirectory,
  rating,
  templates,
];
