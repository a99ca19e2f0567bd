import { Injectable, inject } from '@angular/core';
import { Observable, of } from 'rxjs';
import { ContentType, readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';

/** What the bank keeps about a company's shops: their contracts for card payments and cash collection, and papers. */
@Injectable({ providedIn: 'root' })
export class MerchantService {
  private readonly requestService = inject(requestService);

  /** Adds a paper of some type to a shop that is to take card payments. */
  acquiringOutletAttachFile(outletId: string, file: File, type: string): Observable<object> {
    const url = `${DocumentEndpoints.Instance.EndPoints.AcquiringRequest}/attachment`;
    const contentType = ContentType.MultipartFormData;
    return readData(
      this.requestService.post<object>(url, { outlet_id: outletId, file, type }, { contentType }),
    );
  }

  /** Null where the settings name no address for them. */
  getAcquiringContracts(): Observable<object | null> {
    return this.getContracts(DocumentEndpoints.Instance.EndPoints.AcquiringContracts);
  }

  /** Null where the settings name no address for them. */
  getEncashmentContracts(): Observable<object | null> {
    return this.getContracts(DocumentEndpoints.Instance.EndPoints.EncashmentContracts);
  }

  private getContracts(url: string): Observable<object | null> {
    return url ? readData(this.requestService.get<object>(url)) : of(null);
  }
}
