import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { OperationResult, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { ServerModel, ServerRecord } from '@/core/utilities';
import { DocumentIdentity } from '@/documents';
import { ImageService, ProductListModel } from '@/products';
import { DepositProgram } from '../catalogue/deposit-program';

/** Narrows the programs that `getDeposits` delivers. */
export class DepositProgramsQuery {
  constructor(
    readonly Id?: number,
    readonly Curr_code?: string,
    readonly Amount?: number,
  ) {}

  GetUrlWithParams(): string {
    const pairs = Object.entries({
      service: 'prog_contr_fl',
      id: this.Id,
      curr_code: this.Curr_code,
      amount: this.Amount,
    });
    return `?${pairs.flatMap(([key, value]) => (value ? `${key}=${encodeURIComponent(value)}` : [])).join('&')}`;
  }
}

/** The products with which a program can be opened. */
export class DepositProductParams extends ServerModel {
  readonly DocSettings = this.sent.list('docSettings');
  readonly AccIdProducts = ProductListModel.fromDto(this.sent.record('accIdProducts'));
  readonly PercentAccIdProducts = ProductListModel.fromDto(this.sent.record('percentAccIdProducts'));
  readonly EndAccIdProducts = ProductListModel.fromDto(this.sent.record('endAccIdProducts'));
  readonly PercentOnDeposit = this.sent.flag('percentOnDeposit');
  readonly PercentOnAcc = this.sent.flag('percentOnAcc');
  readonly PercentOnCard = this.sent.flag('percentOnCard');
  readonly EndSelf = this.sent.flag('endSelf');
}

/** The bank's other way to offer, open and close deposits. No page takes it. */
@Injectable({ providedIn: 'root' })
export class DepositService {
  private readonly requestService = inject(requestService);
  private readonly imageService = inject(ImageService);

  getDeposits(query = new DepositProgramsQuery()): Observable<DepositProgram[]> {
    const url = endpoints().GetDeposits + query.GetUrlWithParams();
    const ImageSrc = this.imageService.setSrcDepositProgram();
    return readData(this.requestService.get<object>(url)).pipe(
      map((data) =>
        new ServerRecord(data)
          .list('deposit')
          .map((record) => Object.assign(new DepositProgram(record), { ImageSrc })),
      ),
    );
  }

  getDepositById(id: number): Observable<DepositProgram | undefined> {
    return this.getDeposits().pipe(map((programs) => programs.find(({ Id }) => Id === id)));
  }

  getDepositProductParam(progContrId: number | string): Observable<DepositProductParams> {
    const answer = this.requestService.postLocked<object>(endpoints().GetDepositProductParam, {
      progContrId: `${progContrId}`,
    });
    return readData(answer).pipe(map((data) => new DepositProductParams(data)));
  }

  createDeposit(body: object): Observable<OperationResult<DocumentIdentity>> {
    return this.requestService.postLocked<object | null>(endpoints().CreateDeposit, body).pipe(
      map((answer) => {
        const outcome = OperationResult.handleResponseWithMap(answer, (data) =>
          DocumentIdentity.fromDto(data ?? {}),
        );
        // Only an id proves that the bank has made the document.
        return outcome.IsSuccess && !outcome.Result?.Id ? outcome.error() : outcome;
      }),
    );
  }

  closeDeposit(body: object): Observable<OperationResult<object>> {
    return this.requestService
      .postLocked<object>(endpoints().CloseDeposit, body)
      .pipe(map((answer) => OperationResult.handleResponse(answer)));
  }
}

function endpoints() {
  return ProductSettings.Instance.ProductEndPoints;
}
