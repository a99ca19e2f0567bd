import { Component, inject, signal } from '@angular/core';
import { Observable, forkJoin, map, switchMap } from 'rxjs';
import type { OperationResult } from '@/core/http';
import { ProductService } from '@/products';
import type { ProductDepositModel } from '@/products';
import { DepositPlatesItemComponent } from '@/products/lists';
import { ModalService } from '@/ui/dialogs';
import { GenericControlComponent, SelectButtonControlComponent } from '@/ui/forms';
import { RangeSliderControlComponent } from '@/ui/forms/extras';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';
import { CompanyData } from '@/user';
import type { DepositProgram } from '../catalogue/deposit-program';
import { DepositProgramListModel } from '../catalogue/deposit-program-list-model';
import { DepositCalculatorListModel } from './deposit-calculator-list-model';
import { DepositOpenRequestModel } from './deposit-open-request-model';
import { DepositService } from './deposit-service';

@Component({
  selector: 'vn-deposits-section',
  imports: [
    DepositPlatesItemComponent,
    GenericControlComponent,
    LoadedComponent,
    MoneyComponent,
    Sample,
    SectionPage,
    SelectButtonControlComponent,
    RangeSliderControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './deposits-section.html',
})
export class DepositsSection {
  private readonly productService = inject(ProductService);
  private readonly depositService = inject(DepositService);
  private readonly modalService = inject(ModalService);

  protected readonly outcome = signal('');
  protected readonly data = new CompanyData({
    load: () =>
      forkJoin([this.productService.getDeposits(), this.depositService.getDeposits()]).pipe(
        map(([deposits, programs]) => ({
          deposits,
          programs,
          list: new DepositProgramListModel().initialize(programs),
          calculator: new DepositCalculatorListModel(programs),
        })),
      ),
  });

  protected create({ Id = 0, Code, MinAmount = 100_000 }: DepositProgram): void {
    this.tell(
      this.depositService.getDepositProductParam(Id).pipe(
        map(
          ({ AccIdProducts }) =>
            new DepositOpenRequestModel(AccIdProducts.Accounts[0], Code, MinAmount, true),
        ),
        switchMap((request) => this.depositService.createDeposit(request.toDto())),
      ),
    );
  }

  protected close(deposit: ProductDepositModel): void {
    this.tell(
      this.depositService.closeDeposit({ accNumber: deposit.Number, endAccNumber: deposit.DepositCloseAcc }),
    );
  }

  private tell(request: Observable<OperationResult>): void {
    request.subscribe({
      next: ({ IsSuccess, ErrorModel }) =>
        this.outcome.set(IsSuccess ? 'Заявка сохранена' : (ErrorModel?.ErrorText ?? '')),
      error: (error: unknown) => this.modalService.showError(error),
    });
  }
}
