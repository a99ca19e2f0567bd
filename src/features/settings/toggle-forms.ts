import type { Observable } from 'rxjs';
import { FormManagerBase, SwitchControlModel, SwitchKind } from '@/ui/forms';

/** A form of one switch. */
class ToggleForm extends FormManagerBase<boolean> {
  readonly toggle: SwitchControlModel;
  /** Each new position. */
  readonly changes: Observable<boolean | null>;

  constructor(name: string, type: SwitchKind, isOn: boolean, label: string) {
    super();
    this.toggle = new SwitchControlModel(name, isOn, { type, label });
    this.changes = this.toggle.ValueChanges;
    this.initialize();
  }

  override fromModel(isOn: boolean): void {
    this.toggle.setValue(isOn);
  }

  override toModel(): boolean {
    return !!this.toggle.getValue();
  }

  protected override getControls(): SwitchControlModel[] {
    return [this.toggle];
  }
}

export class TouchIdToggleForm extends ToggleForm {
  constructor(isOn: boolean, label = 'Использовать TouchID') {
    super('TouchIdEnabled', SwitchKind.Reverse, isOn, label);
  }
}

export class FirebaseToggleForm extends ToggleForm {
  constructor(isOn: boolean, label = 'Получать Push-уведомления') {
    super('FirebaseEnabled', SwitchKind.Double, isOn, label);
  }
}

export class PushToggleForm extends ToggleForm {
  private platform?: string;

  constructor(isOn: boolean, label = 'Получать\n push-уведомления') {
    super('PushEnabled', SwitchKind.Reverse, isOn, label);
  }

  /** Keeps the name under which the phone's system is registered at the bank. */
  setPlatform(name?: string): void {
    this.platform = name;
  }

  getPlatform(): string | undefined {
    return this.platform;
  }
}
