import { ValidatorFn } from '@angular/forms';
import { CryptoDevice } from '@/platform';
import { PseContainer } from '@/signing/token';
import {
  CheckboxControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';

const pathRules: Record<string, { pattern: RegExp; message: string }> = {
  File: {
    pattern: /^.{0,260}$/s,
    message: 'Длина пути в файловой системе NTFS не может превышать 260 символов',
  },
  IKey: {
    pattern: /ikey:[\\/][\da-f]{4}/i,
    message: 'Некорректный формат пути контейнера PSE. Пример пути ikey:\\0014',
  },
  EToken: {
    pattern: /etoken:[\\/][\da-f]/i,
    message: 'Некорректный формат пути контейнера PSE. Пример пути etoken:\\012ad812af',
  },
};

/** The path fits the kind of container that is chosen. */
export function psePathValidator(getType: () => string | undefined): ValidatorFn {
  return ({ value }) => {
    const type = getType();
    const rule = pathRules[type ?? ''];
    const isValid = !type || !value || rule?.pattern.test(`${value}`);
    return isValid ? null : { psePathFormat: { message: rule?.message ?? 'Неизвестный тип PSE контейнера' } };
  };
}

/** Where a container of keys lies. */
export class PseContainerForm extends FormManagerBase<PseContainer> {
  readonly type = new SelectControlModel(
    'PseType',
    null,
    [
      new SelectItem('File', 'Контейнер на диске'),
      new SelectItem('IKey', 'iKey 1000'),
      new SelectItem('EToken', 'eToken'),
    ],
    { label: 'Тип контейнера PSE' },
  );
  readonly path = new TextControlModel('PsePath', '', {
    label: 'Путь до контейнера PSE',
    customValidators: [psePathValidator(() => this.type.getValue() as string | undefined)],
  });
  readonly exists = new CheckboxControlModel('PseExists', false, {
    label: 'Загрузить существующий контейнер',
  });

  constructor() {
    super(() => ({ PsePath: '', PseExists: false }));
    this.initialize();
    this.type.ValueChanges.subscribe(() => this.path.Control.updateValueAndValidity());
  }

  /** The container as a device; the form is empty afterwards. */
  release(): CryptoDevice {
    const { PsePath } = this.toModel()!;
    this.reset();
    return { Id: PsePath, Name: PsePath, Serial: PsePath };
  }

  setEnabledState(isEnabled: boolean): void {
    this.Form[isEnabled ? 'enable' : 'disable']();
  }

  protected override getControls() {
    return [this.type, this.path, this.exists];
  }

  protected override updateModel(container: PseContainer): void {
    container.PsePath = this.path.getValue() ?? '';
    container.PseExists = !!this.exists.getValue();
  }
}
