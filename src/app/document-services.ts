import { AbstractType, Type } from '@angular/core';
import { AbstractConfirmationManager, SignDocumentService, TemplateServiceBase } from '@/documents/abstract';
import { TemplateService } from '@/payments/templates';
import { AppConfirmationManager, SigningFlowService } from '@/signing/flow';

/** What stands behind the abstract names that the main page can do without. */
export const documentServices: [AbstractType<unknown>, Type<unknown>][] = [
  [AbstractConfirmationManager, AppConfirmationManager],
  [SignDocumentService, SigningFlowService],
  [TemplateServiceBase, TemplateService],
];
