import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { ContentType, readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { ServerModel, ServerRecord } from '@/core/utilities';

/** How many documents of a file the bank has taken, and what it says about the others. */
export class ImportResultModel extends ServerModel {
  readonly CountLoaded = this.sent.number('countLoaded') ?? 0;
  readonly CountNotLoaded = this.sent.number('countNotLoaded') ?? 0;
  readonly Messages = this.sent.list('items').map((item) => new ServerRecord(item).text('message'));
}

/** Hands the bank the payment orders that a bookkeeping program has written to a file. */
@Injectable({ providedIn: 'root' })
export class DocumentImportService {
  private readonly requestService = inject(requestService);

  importDocuments(form: { readonly file: File }): Observable<ImportResultModel> {
    const answer = this.requestService.post<object>(
      DocumentEndpoints.Instance.EndPoints.ImportDocument,
      form,
      {
        contentType: ContentType.MultipartFormData,
      },
    );
    return readData(answer).pipe(map((result) => new ImportResultModel(result)));
  }
}
