import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, forkJoin, map, switchMap } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { DateUtils, asList, firstValueIfAny, ifItComes, ifItComesSoon } from '@/core/utilities';
import { DocumentFormManagerBase, DocumentProductsSetup } from '@/documents';
import type { ActionOutcome, FormAction, OutcomeTexts } from '@/documents';
import { AccountSubType, ProductService } from '@/products';
import type { AccountModel, ProductListModel } from '@/products';
import { BankService } from '@/user';
import { DepositProgramGroup } from '../catalogue/deposit-program-group';
import { DepositProgramService } from '../catalogue/deposit-program-service';
import type { SelectedParams } from '../deposit-container';
import { normalizeCurrency } from '../deposit-texts';
import { OpenDepositFormModel } from './open-deposit-form-model';

interface DateCheck {
  readonly day: string;
  readonly isMoved: Promise<boolean>;
}

/** Makes the form of an application for a deposit, and files it. */
@Injectable({ providedIn: 'root' })
export class DepositManagerService extends DocumentFormManagerBase<OpenDepositFormModel> {
  protected override readonly UseDeleteOnCancel = true;
  /** The deposit is among the products only when the bank has decided. */
  protected override readonly watchOptions = { untilDecided: true };

  private readonly programService = inject(DepositProgramService);
  private readonly productService = inject(ProductService);
  private readonly bankService = inject(BankService);
  private readonly requestService = inject(requestService);

  /** The day that the bank was asked about last. */
  private readonly dateChecks = new WeakMap<OpenDepositFormModel, DateCheck>();

  createForm(programId: string, selectedParams?: SelectedParams): Observable<OpenDepositFormModel> {
    return forkJoin([
      this.programService.getDepositProgram(),
      this.getProductsInfo(),
      this.productService.getAccountList(),
      // Only a payout at another bank needs them.
      ifItComes(this.bankService.getBanksRu()).pipe(map(asList)),
    ]).pipe(
      switchMap(([programs, info, accounts, banks]) => {
        const program = programs.find(({ Id }) => Id === Number(programId));
        if (!program) {
          throw ErrorModel.notFound('Депозит не найден');
        }
        const offered = (list: ProductListModel) =>
          chooseAccounts(list.Accounts, accounts, program.CurrIsoCode);
        const form = new OpenDepositFormModel({
          program,
          group: DepositProgramGroup.prepareData(programs).find(({ Programs }) =>
            Programs.includes(program),
          )!,
          selectedParams,
          banks,
          srcProducts: offered(info.AccIdProducts),
          repaymentProducts: offered(info.EndAccIdProducts),
          percentProducts: offered(info.PercentAccIdProducts),
        });
        return this.initialize(form);
      }),
    );
  }

  override async applyAndTell(
    form: OpenDepositFormModel,
    action: FormAction,
    texts?: OutcomeTexts,
  ): Promise<ActionOutcome | undefined> {
    const outcome = await super.applyAndTell(form, action, texts);
    if (outcome) {
      this.events.endChangeHistoryByDocType(form.DocType);
    }
    return outcome;
  }

  /**
   * Asks the bank whether it gives deposits back on the form's day, and moves the end if it doesn't. Resolves to whether
   * it was moved. Each day is asked about until there is an answer: a check that fails changes nothing.
   */
  async checkReturnDate(form: OpenDepositFormModel): Promise<boolean> {
    if (form.IsSigned) {
      return false;
    }
    form.followCalendar();
    const day = DateUtils.toIsoDate(form.DepositReturnDate());
    const known = this.dateChecks.get(form);
    if (known?.day === day) {
      return known.isMoved;
    }
    const answer = this.documentService.checkTrancheDate('check_tranche_date', day);
    const check: DateCheck = {
      day,
      isMoved: firstValueIfAny(answer).then(
        (verdict) => this.dateChecks.get(form) === check && this.moveEnd(form, verdict?.Offered),
        () => {
          if (this.dateChecks.get(form) === check) {
            this.dateChecks.delete(form);
          }
          return false;
        },
      ),
    };
    this.dateChecks.set(form, check);
    return check.isMoved;
  }

  /** Nothing goes out with a day that is still being checked, nor with a new one or new terms that the user hasn't read. */
  protected override act(
    form: OpenDepositFormModel,
    run: () => Promise<ActionOutcome | undefined>,
  ): Observable<ActionOutcome> {
    return super.act(form, async () => {
      if (await this.checkReturnDate(form)) {
        this.modalService.showAttention(
          'Заявка не отправлена: банк изменил срок депозита. Проверьте его и откройте депозит ещё раз.',
        );
        return undefined;
      }
      if (await this.renewOffer(form)) {
        const rate = form.Info().PercentValueFormatted ?? '0%';
        this.modalService.showAttention(
          `Заявка не отправлена: банк изменил условия депозита. Сейчас ставка ${rate}. Проверьте условия и откройте депозит ещё раз.`,
        );
        return undefined;
      }
      return run();
    });
  }

  /** Whether the bank offers something else by now. If it doesn't say so soon, the user doesn't wait. */
  private async renewOffer(form: OpenDepositFormModel): Promise<boolean> {
    if (form.IsSigned) {
      return false;
    }
    const programs = await firstValueFrom(ifItComesSoon(this.programService.renewPrograms()));
    return !!programs && form.renewOffer(DepositProgramGroup.prepareData(programs));
  }

  private moveEnd(form: OpenDepositFormModel, date?: Date): boolean {
    const isMoved = !!date && form.correctReturnDate(date);
    if (isMoved) {
      const day = DateUtils.toIsoDate(form.DepositReturnDate());
      this.dateChecks.set(form, { day, isMoved: Promise.resolve(false) });
    }
    return isMoved;
  }

  private getProductsInfo(): Observable<DocumentProductsSetup> {
    const url = DocumentEndpoints.Instance.EndPoints.CreateDepositInfo;
    return readData(this.requestService.getLocked<object>(url)).pipe(
      map((info) => new DocumentProductsSetup(info)),
    );
  }
}

/** The accounts in the deposit's currency: of those that the bank names, or else of the company's operating ones. */
function chooseAccounts(
  named: readonly AccountModel[],
  all: readonly AccountModel[],
  currency: string,
): AccountModel[] {
  const candidates = named.length ? named : all.filter(({ SubType }) => SubType === AccountSubType.Operating);
  return candidates.filter(({ Currency }) => normalizeCurrency(Currency) === currency);
}
