import { startsWithAny } from '@/core/utilities';
import { DocumentSettings, PaymentFormSettings } from '@/documents';
import { AppValidators, TextControlModel } from '@/ui/forms';
import type { TextOptions } from '@/ui/forms';

/** What the code of a payment depends on. */
export interface CodeSituation {
  readonly isBudget: boolean;
  readonly account?: string | null;
  readonly kbk?: string | null;
  readonly stat?: unknown;
}

const required = 'Поле "Код(22)" обязательно для заполнения. Введите';
const zeroToo = 'либо принимать значение "0"';

/** The code of field 22: what is paid for (a UIN) or the payment itself (a UIP). */
export class PaymentCodeControlModel extends TextControlModel {
  constructor(private readonly docSettings: Pick<DocumentSettings, 'SettingContoFor107N'>) {
    super('Uin', '', common);
  }

  /** Asks for the code that such a payment needs. */
  follow(situation: CodeSituation): void {
    this.updateOptions({ ...common, ...this.rulesFor(situation) });
  }

  private rulesFor({ isBudget, account, kbk, stat }: CodeSituation): TextOptions {
    const { Balance, KbkFine, KbkGIBDDRegExp } = PaymentFormSettings.Instance.Form;
    if (startsWithAny(account, Balance)) {
      const hint = `${required} УИП, который должен состоять из 25 знаков`;
      return { required: true, hint, customValidators: [AppValidators.checkUipV2()] };
    }
    if (!isBudget) {
      return {};
    }
    const isTrafficFine =
      stat === '01' && KbkGIBDDRegExp.some((pattern) => new RegExp(pattern).test(kbk ?? ''));
    const checkUin = AppValidators.checkUinV2(startsWithAny(kbk, KbkFine), isTrafficFine);
    const isShortAllowed =
      account?.length === 20 && startsWithAny(account, this.docSettings.SettingContoFor107N);
    return isShortAllowed
      ? {
          required: true,
          hint: `${required} УИН, который может состоять из 4,  20 или 25 цифр, ${zeroToo}`,
          customValidators: [
            (control) => ([20, 25].includes(`${control.value ?? ''}`.length) ? checkUin(control) : null),
            AppValidators.checkUinWithConto(),
          ],
        }
      : {
          required: true,
          hint: `${required} УИН, который может состоять из  20 или 25 цифр, ${zeroToo}`,
          inputMode: 'numeric',
          customValidators: [(control) => (control.value === '0' ? null : checkUin(control))],
        };
  }
}

const common: TextOptions = {
  label: 'Код (22)',
  maxLength: 25,
  // A code is often copied in groups of four.
  regexpReplaceMask: /\s/g,
  inputMode: 'text',
  required: false,
  hint: '',
};
