import { Injectable, inject } from '@angular/core';
import { Observable, switchMap, throwError } from 'rxjs';
import { AnonymousRequestService, ContentType, DigestRequestService, ErrorModel } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { checkFile } from './check-file';

/** Fetches files by their address. Only the bank is told who asks. */
@Injectable({ providedIn: 'root' })
export class FileSource {
  private readonly requests = inject(DigestRequestService);
  private readonly anonymousRequests = inject(AnonymousRequestService);

  /** Fails when the answer can't be the file of this name; ends without a value when the user gave up. */
  fetch(url: string, name = ''): Observable<Blob> {
    const address = new URL(url, document.baseURI);
    if (!/^https?:$/.test(address.protocol)) {
      return throwError(() => ErrorModel.create('Файл нельзя загрузить по этому адресу.'));
    }
    const answer = isAtBank(address)
      ? this.requests.get<Blob | null>(url, { responseType: 'blob' })
      : this.anonymousRequests.get<Blob | null>(url, { responseType: 'blob', contentType: ContentType.Raw });
    return answer.pipe(switchMap(({ Data }) => checkFile(Data, name)));
  }
}

function isAtBank({ href }: URL): boolean {
  const { BasePath } = ApiPaths;
  return !!BasePath && href.startsWith(new URL(BasePath, document.baseURI).href);
}
