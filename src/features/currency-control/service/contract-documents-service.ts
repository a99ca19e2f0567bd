import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { CurrencyContractModel, CurrencyContractService } from '@/payments/contracts';
import { ConfirmingDocumentModel } from './confirming-document-model';
import { CurrencyControlService } from './currency-control-service';

export type ContractWithDocuments = CurrencyContractModel & {
  readonly Documents: readonly ConfirmingDocumentModel[];
  /** The sum of the documents. */
  readonly DocumentsAmount: number;
};

/** `CorrName` is the non-resident of its contract. */
export type DocumentWithContract = ConfirmingDocumentModel & { readonly CorrName?: string };

/** Contracts and their confirming documents, joined. The results are copies: the cached lists stay as they are. */
@Injectable({ providedIn: 'root' })
export class ContractDocumentsService {
  private readonly contractService = inject(CurrencyContractService);
  private readonly controlService = inject(CurrencyControlService);

  getContractListWithDocuments(sync = false): Observable<ContractWithDocuments[]> {
    return this.loadBoth(sync).pipe(
      map(([contracts, documents]) =>
        contracts.map((contract) => {
          const Documents = documents.filter((document) => belongsTo(document, contract));
          const kopecks = Documents.reduce((sum, { Amount }) => sum + Math.round(Amount * 100), 0);
          return Object.assign(new CurrencyContractModel(), contract, {
            Documents,
            DocumentsAmount: kopecks / 100,
          });
        }),
      ),
    );
  }

  getConfDocListWithContract(sync = false): Observable<DocumentWithContract[]> {
    return this.loadBoth(sync).pipe(
      map(([contracts, documents]) =>
        documents.map((document) =>
          Object.assign(new ConfirmingDocumentModel(), document, {
            CorrName: contracts.find((contract) => belongsTo(document, contract))?.CorrName,
          }),
        ),
      ),
    );
  }

  private loadBoth(sync: boolean) {
    return forkJoin([this.contractService.getContractList(sync), this.controlService.getConfDocList(sync)]);
  }
}

function belongsTo({ ContractId }: ConfirmingDocumentModel, contract: CurrencyContractModel): boolean {
  return !!ContractId && ContractId === contract.ContractId;
}
