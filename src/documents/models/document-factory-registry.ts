import { Injectable, Injector, Type, inject } from '@angular/core';
import { MonoTypeOperatorFunction, concatMap, of } from 'rxjs';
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

  /** Fetches what documents of the kind need besides their own records. An answer waits for it, so it never fails. */
  prepare?(kind: DocumentType): Promise<unknown>;
}

/** Knows which model a kind of document has. The cabinet hands it the factories of all features. */
@Injectable({ providedIn: 'root' })
export class DocumentFactoryRegistry {
  private readonly factories = new Map<DocumentType, DocumentFactoryBase>();
  private readonly loaders = new Map<DocumentType, () => Promise<Type<DocumentFactoryBase>>>();
  private readonly injector = inject(Injector);

  /** A kind has one factory: a second one is a fault. */
  add(...factories: readonly DocumentFactoryBase[]): void {
    for (const factory of factories) {
      for (const kind of factory.Types) {
        if (this.factories.get(kind) !== factory) {
          this.checkFree(kind);
        }
        this.factories.set(kind, factory);
      }
    }
  }

  /** The factory of these kinds, with its models, is loaded when the bank first sends one of them. */
  addLazy(kinds: readonly DocumentType[], load: () => Promise<Type<DocumentFactoryBase>>): void {
    for (const kind of kinds) {
      this.checkFree(kind);
      this.loaders.set(kind, load);
    }
  }

  /** Holds an answer of the bank back until `createDocumentFromDto` can read all documents in it. */
  loadFactories<Answer>(): MonoTypeOperatorFunction<Answer> {
    return concatMap((answer) => {
      const unready = [...new Set(findKinds(answer))].flatMap((kind) => this.prepare(kind) ?? []);
      return unready.length ? Promise.all(unready).then(() => answer) : of(answer);
    });
  }

  /** The model of a document that the bank sent. Kinds without a factory get a plain one. */
  createDocumentFromDto(record: object): DocumentModelBase {
    const { docModule, docType } = record as { docModule?: unknown; docType?: unknown };
    const kind = findName(DocumentType, docType);
    if (kind && this.isMissing(kind)) {
      throw new Error(`The factory of ${kind} isn't loaded: use loadFactories`);
    }
    const model =
      (kind && this.factories.get(kind)?.createModel(kind)) ??
      createDefaultModel(findName(DocModule, docModule), kind);
    model.fromDto(record);
    return model;
  }

  private isMissing(kind: DocumentType): boolean {
    return this.loaders.has(kind) && !this.factories.has(kind);
  }

  private prepare(kind: DocumentType): Promise<unknown> | undefined {
    return this.isMissing(kind) ? this.load(kind) : this.factories.get(kind)?.prepare?.(kind);
  }

  private async load(kind: DocumentType): Promise<void> {
    const factory = this.injector.get(await this.loaders.get(kind)!());
    await factory.prepare?.(kind);
    this.factories.set(kind, factory);
  }

  private checkFree(kind: DocumentType): void {
    if (this.factories.has(kind) || this.loaders.has(kind)) {
      throw new Error(`Two factories claim ${kind}`);
    }
  }
}

/** Each question has its own wrapping around the documents. */
function findKinds(answer: unknown): DocumentType[] {
  if (typeof answer !== 'object' || answer === null) {
    return [];
  }
  const kind = findName(DocumentType, (answer as { docType?: unknown }).docType);
  return [...(kind ? [kind] : []), ...Object.values(answer).flatMap(findKinds)];
}
