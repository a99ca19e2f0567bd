import { Injectable, Injector, Type, inject } from '@angular/core';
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
  abstract getFormForDocument(document: DocumentModelBase): Type<DocumentFormComponent>;

  abstract getFormManager(document: DocumentModelBase): DocumentFormManagerBase;

  /** An empty form, for that manager to fill and that component to show. */
  abstract createForm(document: DocumentModelBase): DocumentFormModelBase;
}

/** Opens any document in the form of its kind. The cabinet hands it the factories of all features. */
@Injectable({ providedIn: 'root' })
export class DocumentFormFactoryRegistry {
  private readonly injector = inject(Injector);
  private readonly loaders = new Map<DocumentType, () => Promise<Type<DocumentFormFactory>>>();

  /** The factory, with its forms, is loaded when the first of them is asked for. A second one for a kind is a fault. */
  add(kinds: readonly DocumentType[], load: () => Promise<Type<DocumentFormFactory>>): void {
    for (const kind of kinds) {
      if (this.loaders.has(kind)) {
        throw new Error(`Two form factories claim ${kind}`);
      }
      this.loaders.set(kind, load);
    }
  }

  async getFormForDocument(document?: DocumentModelBase): Promise<Type<DocumentFormComponent> | undefined> {
    return document && (await this.find(document))?.getFormForDocument(document);
  }

  async getFormManager(document?: DocumentModelBase): Promise<DocumentFormManagerBase | undefined> {
    return document && (await this.find(document))?.getFormManager(document);
  }

  async createForm(document?: DocumentModelBase): Promise<DocumentFormModelBase | undefined> {
    return document && (await this.find(document))?.createForm(document);
  }

  private async find({ DocType }: DocumentModelBase): Promise<DocumentFormFactory | undefined> {
    const load = DocType && this.loaders.get(DocType);
    return load ? this.injector.get(await load()) : undefined;
  }
}
