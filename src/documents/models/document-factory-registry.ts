import { Injectable } from '@angular/core';
import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { findName } from '../kinds/names';
import { createDefaultModel } from './create-default-model';
import { DocumentModelBase } from './document-model-base';

/** Makes the models of some kinds. Each feature has one for its documents. */
export abstract class DocumentFactoryBase {
  abstract readonly Types: readonly DocumentType[];

  /** A new, empty document. */
  abstract createModel(kind: DocumentType): DocumentModelBase;
}

/** Knows which model a kind of document has. The cabinet hands it the factories of all features. */
@Injectable({ providedIn: 'root' })
export class DocumentFactoryRegistry {
  private readonly factories = new Map<DocumentType, DocumentFactoryBase>();

  /** The first factory that serves a kind keeps it. */
  add(...factories: readonly DocumentFactoryBase[]): void {
    for (const factory of factories) {
      for (const kind of factory.Types) {
        if (!this.factories.has(kind)) {
          this.factories.set(kind, factory);
        }
      }
    }
  }

  /** The model of a document that the bank sent. Kinds without a factory get a plain one. */
  createDocumentFromDto(record: object): DocumentModelBase {
    const { docModule, docType } = record as { docModule?: unknown; docType?: unknown };
    const kind = findName(DocumentType, docType);
    const model =
      (kind && this.factories.get(kind)?.createModel(kind)) ??
      createDefaultModel(findName(DocModule, docModule), kind);
    model.fromDto(record);
    return model;
  }
}
