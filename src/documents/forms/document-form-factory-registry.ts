import { Injectable, Type } from '@angular/core';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentFormManagerBase } from './document-form-manager-base';
import { DocumentFormModelBase } from './document-form-model-base';

/** What shows the form of a document: a component with the form as its `Model`. */
export interface DocumentFormComponent {
  Model: DocumentFormModelBase | (() => DocumentFormModelBase);
}

/** Knows the forms of some kinds of documents. Each feature has one for its documents. */
export abstract class DocumentFormFactory {
  abstract readonly Types: readonly DocumentType[];

  abstract getFormForDocument(document: DocumentModelBase): Type<DocumentFormComponent>;

  abstract getFormManager(document: DocumentModelBase): DocumentFormManagerBase;
}

/** Opens any document in the form of its kind. The cabinet hands it the factories of all features. */
@Injectable({ providedIn: 'root' })
export class DocumentFormFactoryRegistry {
  private readonly factories: DocumentFormFactory[] = [];

  /** The first factory that serves a kind keeps it. */
  add(...factories: readonly DocumentFormFactory[]): void {
    this.factories.push(...factories);
  }

  getFormForDocument(document?: DocumentModelBase): Type<DocumentFormComponent> | undefined {
    return document && this.find(document)?.getFormForDocument(document);
  }

  getFormManager(document?: DocumentModelBase): DocumentFormManagerBase | undefined {
    return document && this.find(document)?.getFormManager(document);
  }

  private find({ DocType }: DocumentModelBase): DocumentFormFactory | undefined {
    return this.factories.find(({ Types }) => DocType && Types.includes(DocType));
  }
}
