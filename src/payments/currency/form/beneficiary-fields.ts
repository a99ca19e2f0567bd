import {
  AppValidators,
  AutocompleteControlModel,
  CheckboxControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem, OrganizationModel } from '@/user';
import type { BeneficiaryModel, CurrencyTransferModel } from '../document';
import { inLatin, startAnew } from './field-rules';

export const russiaCode = '643';

export interface BeneficiarySetup {
  readonly organizationInfo: OrganizationModel;
  readonly countries: readonly DictionaryItem[];
  /** With them the name is chosen among the saved ones. */
  readonly beneficiaries?: readonly BeneficiaryModel[];
}

/** Who gets a currency transfer, and where they live. */
export class BeneficiaryFields {
  readonly isSelf = new CheckboxControlModel('IsSelf', false, { label: 'Перевод себе' });
  readonly name: TextControlModel | AutocompleteControlModel;
  /** Holds the country's international name. */
  readonly country: AutocompleteControlModel;
  readonly place = new TextControlModel('CorrPlace', '', {
    ...inLatin('Город'),
    customValidators: [AppValidators.validRegExp('[a-z]|^$', 'Неверный формат поля "Город"')],
  });
  readonly address = new TextControlModel('CorrAddress', '', inLatin('Адрес'));
  readonly controls: readonly ControlModel[];

  constructor(private readonly setup: BeneficiarySetup) {
    const names = setup.beneficiaries?.map((saved) => {
      const { Fullname = '', Iban } = saved;
      return new SelectItem(Fullname, Fullname, Iban, '', saved);
    });
    const nameOptions = inLatin('Наименование получателя');
    this.name = names
      ? new AutocompleteControlModel('CorrFullname', '', names, nameOptions)
      : new TextControlModel('CorrFullname', '', nameOptions);

    const countries = setup.countries.map((item) => new SelectItem(nameOf(item), nameOf(item), item.Caption));
    this.country = new AutocompleteControlModel('CorrCountryCode', '', countries, {
      label: 'Страна',
      required: true,
      searchInDescription: true,
      customValidators: [AppValidators.checkAutocomplteItems(setup.countries.map(nameOf))],
    });

    const requisites = [this.name, this.country, this.place, this.address];
    this.controls = [this.isSelf, ...requisites];
    this.isSelf.ValueChanges.subscribe((isSelf) => startAnew(requisites, !isSelf));
  }

  setAddress(countryCode?: string, place?: string, address?: string): void {
    const country = this.setup.countries.find(({ Code }) => Code === countryCode);
    this.country.prefill(country && nameOf(country));
    this.place.prefill(place);
    this.address.prefill(address);
  }

  fill({ CorrAddress, CorrCountryCode, CorrFullname, CorrPlace }: CurrencyTransferModel): void {
    this.isSelf.setValue(false);
    this.name.setValue(CorrFullname);
    this.setAddress(CorrCountryCode, CorrPlace, CorrAddress);
  }

  write(transfer: CurrencyTransferModel): void {
    const { countries, organizationInfo: company } = this.setup;
    if (this.isSelf.CurrentValue) {
      transfer.CorrFullname = transfer.FullName || company.IntName;
      transfer.CorrAddress = transfer.Address || company.IntAddress;
      transfer.CorrCountryCode = company.LawCountryCode || russiaCode;
    } else {
      transfer.CorrFullname = this.name.CurrentValue ?? '';
      transfer.CorrAddress = this.address.CurrentValue ?? '';
      transfer.CorrPlace = this.place.CurrentValue ?? '';
      transfer.CorrCountryCode = countries.find((item) => nameOf(item) === this.country.CurrentValue)?.Code;
    }
    transfer.Contragent.Fullname = transfer.CorrFullname;
  }
}

function nameOf({ Code, IntName }: DictionaryItem): string {
  return IntName || Code;
}
