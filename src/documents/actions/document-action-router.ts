import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Observable, filter } from 'rxjs';
import { RoutingStateService, markPage } from '@/core/navigation';
import { RecalledDocument } from '../recall/cancel-document-modal';
import { DocumentActionService } from './document-action-service';
import type { PaidLine } from './document-action-service';

/** A document, or what the history made of it. */
export interface ActedDocument extends RecalledDocument {
  /** The line of a statement that the entry stands for. */
  readonly Transaction?: PaidLine;
}

/** Carries out the actions that the bank offers for a document, by their codes. */
@Injectable({ providedIn: 'root' })
export class DocumentActionRouter {
  private readonly actions = inject(DocumentActionService);
  private readonly routingState = inject(RoutingStateService);
  private readonly router = inject(Router);

  toAction(document: ActedDocument, action: string): void {
    const { Id = '', Description, Transaction } = document;
    switch (action) {
      case 'view':
        return this.actions.toDetailDocument(document);
      case 'create':
        return void this.actions.toRepeatTransfer(document);
      case 'update':
        return void this.actions.toUpdateDocument(document);
      case 'create_template':
        return void this.actions.createTemplateByDocId(document);
      case 'create_opposite':
      case 'create_without_doc':
        return Transaction && this.actions.toOppositeTransfer(Transaction);
      case 'sign_on_client':
        return void this.actions.signDocument(document);
      case 'sign_and_send':
        return void this.actions.signAndSendDocument(document);
      case 'delete_sign':
        return void this.actions.deleteSignDocument(document);
      case 'send':
        return void this.actions.sendDocument(document);
      case 'print':
      case 'show_receipt':
        return this.actions.printDocument(Id);
      case 'print_form':
        return this.actions.printForm(Id);
      case 'delete':
        return this.goBackAfter(this.actions.deleteDocument(Id, Description));
      case 'request_cancel':
        return void this.actions.cancelDocument(document);
      case 'show_request_cancel':
        return void this.actions.showCancelDocument(document);
    }
  }

  /** Carries out an action from a document's row: the user stays in the list when the document goes. */
  toActionInList(document: ActedDocument, action: string): void {
    if (action === 'delete') {
      this.actions.deleteDocument(document.Id ?? '', document.Description).subscribe();
    } else {
      this.toAction(document, action);
    }
  }

  /** Leaves the document's page when the action is done, unless the user has left it already. */
  private goBackAfter(action: Observable<void>): void {
    action.pipe(filter(markPage(this.router))).subscribe(() => void this.routingState.toBack());
  }
}
