/*
 * Extends the transfer form with the cells for the banks, the fixed cells and the classic
 * requisites. Overridden hooks let the base form build the requisites, gather the controls, follow
 * changes and write the order, each adding its part to what the base does. Changes of the payer's
 * account and of the payee's BIK refresh `banks`, whose choice is then read from a saved order and
 * written to the outgoing one.
 */
import { distinctUntilChanged, filter, map } from 'rxjs';
import { startsWithAny } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import { TextControlModel } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import { TransferPaymentOrderFormModel } from '../forms';
import type { FormKind, PaymentOrderSetup } from '../forms';
import type { PaymentOrderModelBase } from '../orders';
import { ClassicRequisitesForm } from '../payees/classic';
import { BankCells } from './bank-cells';

/** The form of a payment in rubles with every cell of the paper order. */
export class ClassicOrderFormModel extends TransferPaymentOrderFormModel {
  override readonly FormClassic = true;

  readonly banks = new BankCells();
  /** Cells that are the same in every order. */
  readonly fixedCells = [
    new TextControlModel('OperationType', '01', { label: 'Вид операции', readonly: true }),
    new TextControlModel('control_19', '', {
      label: 'Срок плат.',
      hint: 'Срок платежа (19), остается незаполненным',
      readonly: true,
    }),
    new TextControlModel('control_23', '', {
      label: 'Рез. поле',
      hint: 'Результирующее поле (23), остается незаполненным',
      readonly: true,
    }),
  ];

  get requisites(): ClassicRequisitesForm {
    // The cast holds because `createRequisites` below makes requisites of this class.
    return this.payee.requisites as ClassicRequisitesForm;
  }

  override initialize(setup: PaymentOrderSetup): void {
    // The base goes first, since the steps after it work on its controls and on the payee's
    // requisites.
    super.initialize(setup);
    // The cell among `banks` stands in its place.
    this.destination.bankAccount.Visible = false;
    this.sending.type.setOptions({ label: 'Вид платежа (5)' });
    this.explainPayType(setup.budget?.types);
  }

  override fromModel(order: PaymentOrderModelBase): void {
    // The base has to load the order first: `banks.fill` takes the saved account only when the
    // accounts of the order's bank are already listed.
    super.fromModel(order);
    this.requisites.number.prefill(order.DocNumber);
    this.banks.fill(order);
  }

  protected override createRequisites(kind: FormKind): ClassicRequisitesForm {
    return new ClassicRequisitesForm(kind);
  }

  protected override getControls(): ControlModel[] {
    return [...super.getControls(), ...this.banks.controls, ...this.fixedCells];
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    // The number is taken over after the base has updated the order, and an empty one becomes
    // `undefined`.
    order.DocNumber = order.Contragent.NumberPP || undefined;
    this.banks.write(order);
  }

  protected override followChanges(): void {
    super.followChanges();
    const { account, banks, destination } = this;
    // When no account is chosen `undefined` is passed on, which empties the payer's bank cells.
    account.ValueChanges.subscribe(() => banks.showPayerBank(account.CurrentValue?.BankingInformation));
    destination.bik.ValueChanges.subscribe(() => banks.showPayeeBank(destination.bik.Bank));
    // `distinctUntilChanged` stands before `filter` so that leaving a salary account is noticed
    // too. The results no, yes, yes, no, yes call `describe` twice; in the reverse order they
    // would call it once. Without configured prefixes the list is empty.
    destination.account.ValueChanges.pipe(
      map((number) => startsWithAny(number, PaymentFormSettings.Instance.Form.SalaryAcc ?? [])),
      distinctUntilChanged(),
      filter(Boolean),
    ).subscribe(() => this.salary.describe());
  }

  /** Only old orders to the budget have a type of payment; its caption says what the code meant. */
  private explainPayType(types: readonly DictionaryItem[] = []): void {
    const { taxType } = this.requisites;
    // Subscribes anew at each call, so it belongs to the one-time setup of the form.
    taxType.ValueChanges.subscribe((code) => {
      // An entry whose caption merely repeats the code explains nothing and is passed over. Then,
      // as with an unknown code, the caption is cleared, so that of the former code doesn't
      // linger.
      const type = types.find(({ Caption, Value }) => Value === code && Caption !== code);
      taxType.setOptions({ caption: type?.Caption ?? '' });
    });
  }
}
