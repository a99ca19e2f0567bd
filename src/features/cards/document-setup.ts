import { Observable, map } from 'rxjs';
import { ResponseEnvelope } from '@/core/http';
import { ServerRecord } from '@/core/utilities';
import { DocumentSetting, DocumentSettings } from '@/documents';

/** The settings in the bank's setup of a document. One that the bank refuses has none. */
export function readSetup(answer: Observable<ResponseEnvelope<object>>): Observable<DocumentSettings> {
  return answer.pipe(
    map(({ Data }) => new DocumentSettings(new ServerRecord(Data).list<DocumentSetting>('docSettings'))),
  );
}
