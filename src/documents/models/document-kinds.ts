import { Injectable, Injector, Type, inject } from '@angular/core';
import { MonoTypeOperatorFunction, concatMap, of } from 'rxjs';
import { DocumentEndpoints } from '@/core/settings';
import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { SavePath, otherPaths } from '../kinds/kind-paths';
import { findName } from '../kinds/names';
import type { ContragentType } from '../payees/contragent-type';
import { createDefaultModel } from './create-default-model';
import { DocumentModelBase } from './document-model-base';

/** Makes the models of some kinds. Each feature has one for its documents. */
export abstract class DocumentFactoryBase {
  /** A new, empty document. */
  abstract createModel(kind: DocumentType): DocumentModelBase;

  /** Fetches what documents of the kind need besides their own records. An answer waits for it, so it never fails. */
  prepare?(kind: DocumentType): Promise<unknown>;
}

/** A document whose page depends on more than its kind. */
export interface RoutedDocument extends DocumentModelBase {
  readonly CorrType?: ContragentType;
  /** The kind of a client's request. */
  readonly TypeCode?: string;
}

/** What the cabinet knows of a kind before it loads anything of its feature. */
export interface DocumentKind {
  /**
   * The page with its form, below /cabinet: "Повторить операцию" opens `repeat/:id` there, "Редактировать" `update/:id`,
   * and a template `template/:id`. Documents without such a page can only be looked at.
   */
  readonly page?: string | ((document: RoutedDocument) => string | undefined);
  /** Where it is saved, if that isn't `CreateDocument/<kind>`. */
  readonly path?: SavePath;
}

type LoadFactory = () => Promise<Type<DocumentFactoryBase>>;

/** Knows every kind of document that a feature has. Each feature registers its own when the cabinet opens. */
@Injectable({ providedIn: 'root' })
export class DocumentKinds {
  private readonly kinds = new Map<DocumentType, DocumentKind & { readonly load: LoadFactory }>();
  private readonly factories = new Map<DocumentType, DocumentFactoryBase>();
  private readonly injector = inject(Injector);

  /**
   * The factory of these kinds, with its models, is loaded when the bank first sends one of them. A kind belongs to one
   * feature: a second one is a fault.
   */
  add(kinds: Partial<Record<DocumentType, DocumentKind>>, load: LoadFactory): void {
    for (const [name, options] of Object.entries(kinds)) {
      const kind = name as DocumentType;
      if (this.kinds.has(kind)) {
        throw new Error(`Two features claim ${kind}`);
      }
      this.kinds.set(kind, { ...options, load });
    }
  }

  /** Where documents of a kind are saved. Kinds that the bank hasn't configured have no path: requests refuse them. */
  getDocTypeString(kind: DocumentType): string {
    const path = this.kinds.get(kind)?.path ?? otherPaths[kind] ?? (['CreateDocument', `/${kind}`] as const);
    const [endpoint, suffix = ''] = typeof path === 'string' ? [path] : path;
    return DocumentEndpoints.Instance.EndPoints[endpoint] + suffix;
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
    const page = kind && this.kinds.get(kind)?.page;
    model.formPage = typeof page === 'function' ? page(model) : page;
    return model;
  }

  private isMissing(kind: DocumentType): boolean {
    return this.kinds.has(kind) && !this.factories.has(kind);
  }

  private prepare(kind: DocumentType): Promise<unknown> | undefined {
    return this.isMissing(kind) ? this.load(kind) : this.factories.get(kind)?.prepare?.(kind);
  }

  private async load(kind: DocumentType): Promise<void> {
    const factory = this.injector.get(await this.kinds.get(kind)!.load());
    await factory.prepare?.(kind);
    this.factories.set(kind, factory);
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
