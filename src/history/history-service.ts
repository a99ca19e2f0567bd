import { Injectable, inject } from '@angular/core';
import { AsyncSubject, Observable, defaultIfEmpty, map, takeUntil, tap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { readData, requestService } from '@/core/http';
import { HistorySettings } from '@/core/settings';
import { PollingWorker } from '@/core/tasks';
import {
  DocumentModelBase,
  DocumentReference,
  DocumentService,
  DocumentType,
  HistoryBaseService,
  StatusWatch,
} from '@/documents';
import { CacheType, DataService } from '@/user';

/** Milliseconds between two looks at a document that the bank works on, and after which nobody looks any more. */
const watchTimes = { interval: 10_000, timeout: 120_000 };

/** What the company did so far. */
@Injectable({ providedIn: 'root' })
export class HistoryService extends HistoryBaseService {
  private readonly documentService = inject(DocumentService);
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly events = inject(GlobalEventService);

  getDocument(document: DocumentReference, allowCache = true): Observable<DocumentModelBase | undefined> {
    const { DocModule, DocType, Id } = document;
    const key = `DOCUMENT_${DocModule}_${DocType}_${Id}`;
    if (!allowCache) {
      this.dataService.removeByKey(key);
    }
    return this.dataService.runCached({ key, type: CacheType.Personal, tags: DataService.DOCUMENT_TAG }, () =>
      this.documentService.getDocumentByIds(document).pipe(
        map(([found]) => found),
        defaultIfEmpty(undefined),
      ),
    );
  }

  getStatementDocumentById(lineId: string): Observable<DocumentModelBase | undefined> {
    const url = HistorySettings.Instance.EndPoints.GetPlatPorStatementById;
    const answer = this.requestService.getLocked<object | null>(url, { params: { stm_line_id: lineId } });
    return readData(answer).pipe(
      map((record) => (record ? this.documentService.createDocumentFromDto(record) : undefined)),
    );
  }

  updateDocument({ docType }: { docType?: DocumentType; id?: string } = {}): void {
    if (docType) {
      this.dataService.dataChangeTag(docType);
    }
    this.toDocumentListChange();
  }

  toDocumentListChange(): void {
    this.dataService.dataChangeTag(DataService.DOCUMENT_TAG);
  }

  onDocumentListChange(): Observable<void> {
    return this.dataService.onDataChangeTag(DataService.DOCUMENT_TAG).pipe(map(() => undefined));
  }

  deleteDocument(id: string): Observable<void> {
    return this.documentService.deleteDocumentById(id).pipe(tap(() => this.toDocumentListChange()));
  }

  deleteDocuments(ids: readonly string[]): Observable<void> {
    return this.documentService.deleteDocumentsByIds(ids).pipe(tap(() => this.toDocumentListChange()));
  }

  checkStatusChange(watch: StatusWatch): Observable<DocumentModelBase> {
    const { docIdentity, checkBalance, endStatus = [], endSignStatus = [] } = watch;
    const endStatuses: readonly string[] = [
      ...endStatus,
      ...HistorySettings.Instance.Basic.DocumnetEndStatuses,
    ];
    const worker = new PollingWorker<DocumentModelBase>().setWorker((next, stop, output) =>
      this.getDocument(docIdentity, false).subscribe({
        next: (document) => {
          const { Status, SignStatus } = document?.Status ?? {};
          if (!document || !Status) {
            output.complete();
          } else if (endStatuses.includes(Status) || endSignStatus.some((status) => status === SignStatus)) {
            output.next(document);
            output.complete();
          } else {
            next();
          }
        },
        error: (error) => output.error(error),
      }),
    );
    const end = new AsyncSubject<DocumentModelBase>();
    worker
      .start(watchTimes)
      .pipe(takeUntil(this.events.onUnauthorize()))
      .subscribe({
        next: (document) => {
          if (checkBalance && document.Status?.Complete) {
            this.dataService.dataChangeTag(DataService.BALANCE_TAG);
          }
          this.toDocumentListChange();
          end.next(document);
        },
        error: () => end.complete(),
        complete: () => end.complete(),
      });
    return end.asObservable();
  }
}
