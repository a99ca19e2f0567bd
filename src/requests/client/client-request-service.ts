import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ApiPaths } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { CacheType, DataService, DictionaryItem, DictionaryService } from '@/user';
import { ClientRequestDocument } from './client-request-document';
import { ClientRequestCity, ClientRequestTypeModel } from './client-request-type';

/** The requests whose forms the bank defines: their types, the branches that take them, and the saved ones. */
@Injectable({ providedIn: 'root' })
export class ClientRequestService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly dictionaryService = inject(DictionaryService);

  getClientRequestById(id: string): Observable<ClientRequestDocument> {
    return this.get(encodeURIComponent(id)).pipe(
      map((record) => {
        if (!record || !new ServerRecord(record).has('id')) {
          throw ErrorModel.notFound('Документ не найден');
        }
        return new ClientRequestDocument(record);
      }),
    );
  }

  /** Adds a record, such as a phone, to a saved request. */
  clientRequestEntity(id: string, body: object): Observable<unknown> {
    return readData(this.requestService.post(`${this.path}/${encodeURIComponent(id)}/entity`, body));
  }

  /** The groups of types that the company may file, as the bank sends them. */
  clientRequest(): Observable<object[]> {
    return this.dataService.runCached({ key: 'client_request/types' }, () =>
      this.get('types').pipe(map((answer) => new ServerRecord(answer).list('requestTypeGroupJson'))),
    );
  }

  /** Fails when the bank doesn't offer the type. */
  clientRequestType(code: string): Observable<ClientRequestTypeModel> {
    return this.clientRequest().pipe(
      map((groups) => {
        const type = groups.flatMap((group) => typesOf(group).find(({ Code }) => Code === code) ?? []).at(-1);
        if (!type) {
          // So that another try asks the bank again.
          this.dataService.removeByKey('client_request/types');
          throw ErrorModel.create('Банк сейчас не принимает такие заявки.');
        }
        return type;
      }),
    );
  }

  clientRequestEntityTypes(): Observable<object[]> {
    return this.dataService.runCached({ key: 'client_request/entity_types' }, () =>
      this.get('entity_types').pipe(
        map((answer) => {
          if (!answer) {
            throw new ErrorModel();
          }
          return new ServerRecord(answer).list('requestEntityTypeJson');
        }),
      ),
    );
  }

  clientRequestTypes(): Observable<ClientRequestTypeModel[]> {
    return forkJoin([this.clientRequest(), this.clientRequestEntityTypes()]).pipe(
      map(([groups]) => groups.flatMap(typesOf)),
    );
  }

  getCities(): Observable<ClientRequestCity[]> {
    return this.dataService.runCached({ key: 'client_request', type: CacheType.Public }, () =>
      readData(this.requestService.post<object | null>(this.path, {})).pipe(
        map((answer) => new ServerRecord(answer).list('cityWithBranchesJson')),
        map((cities) => cities.map((city) => new ClientRequestCity(city))),
      ),
    );
  }

  /** The kinds of acquiring that can be ordered; none while the bank doesn't give them. */
  getAcquiringServices(): Observable<DictionaryItem[]> {
    return this.dictionaryService.getDictionary('dicTypeCodeAQR', true);
  }

  private get path(): string {
    return `${ApiPaths.ClientRestPath}client_request`;
  }

  private get(path: string): Observable<object | null> {
    return readData(this.requestService.get<object | null>(`${this.path}/${path}`));
  }
}

function typesOf(group: object): ClientRequestTypeModel[] {
  return new ServerRecord(group).list('requestTypes').map((type) => new ClientRequestTypeModel(type));
}
