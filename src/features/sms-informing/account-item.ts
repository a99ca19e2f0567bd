import { Component, computed, inject, input, linkedSignal, output, signal, untracked } from '@angular/core';
import { pluralForm } from '@/core/utilities';
import { AccountModel, SwitchState } from '@/products';
import { SmsPhoneRowComponent } from '@/requests';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, IconComponent, UiButtonComponent } from '@/ui/kit';
import { changeClaim, shortNumber, switchOffText } from './claim';
import { SmsInformPhoneItem, SmsInformPhonesModel } from './phones-model';
import { SettingRequestService } from './setting-request-service';

const states = {
  [SwitchState.Off]: { text: 'Отключено', look: 'tag_quiet' },
  [SwitchState.On]: { text: 'Подключено', look: 'tag_good' },
  [SwitchState.Stop]: { text: 'Приостановлено', look: 'tag_wait' },
};

/** How SMS informing stands on one account. A connected one unfolds into its phones; each change of them is a claim. */
@Component({
  selector: 'vn-notification-history-item',
  imports: [ContentMenuComponent, IconComponent, SmsPhoneRowComponent, UiButtonComponent],
  templateUrl: './account-item.html',
  styleUrl: './account-item.css',
  host: { class: 'card' },
})
export class NotificationHistoryItemComponent {
  readonly Account = input.required<AccountModel>();
  readonly state = input.required<SwitchState>();
  readonly phones = input.required<readonly string[]>();
  readonly addNotification = output<void>();
  readonly deleteNotification = output<void>();

  protected readonly claims = inject(SettingRequestService);
  protected readonly menu = [new ActionButtonModel('delete', 'Отключить услугу по счету', 1)];
  protected readonly IsOpened = signal(false);
  protected readonly status = computed(() => states[this.state()]);
  protected readonly isOff = computed(() => this.state() === SwitchState.Off);
  protected readonly isOn = computed(() => this.state() === SwitchState.On);
  protected readonly AccountNumberLastChars = computed(() => shortNumber(this.Account()));
  protected readonly CountOfConnectedPhone = computed(() => {
    const count = this.phones().length;
    return count ? `${count} ${pluralForm(count, ['номер', 'номера', 'номеров'])}` : 'Отсутствуют';
  });
  /** Made anew with each load of the account, unless the user is typing and the bank's numbers are the same. */
  protected readonly PhonesModel = linkedSignal<readonly string[], SmsInformPhonesModel>({
    source: this.phones,
    computation: (phones, former) =>
      untracked(() =>
        former && (former.value.edited() || former.value.isAdding()) && former.source.join() === phones.join()
          ? former.value
          : new SmsInformPhonesModel(phones),
      ),
  });

  protected async savePhones(): Promise<void> {
    const model = this.PhonesModel();
    const phones = model.typedNumbers();
    if (!model.editFormIsReady()) {
      model.edited()?.phoneControl.Control.markAsTouched();
    } else if (phones.join() === model.recordedNumbers().join()) {
      model.record(phones);
    } else {
      const result = await this.file(
        phones,
        'Ожидайте рассмотрения заявки. После рассмотрения данные изменятся.',
      );
      if (result) {
        model.record(result === 'sent' ? phones : model.recordedNumbers());
      }
    }
  }

  protected async deletePhone(row: SmsInformPhoneItem): Promise<void> {
    const model = this.PhonesModel();
    const others = model.recordedNumbers(row);
    if (row.initPhone && !others.length) {
      this.deleteNotification.emit();
    } else if (!row.initPhone || (await this.file(others, switchOffText)) === 'sent') {
      model.deletePhone(row);
    }
  }

  private file(phones: readonly string[], successText: string) {
    return this.claims.file(changeClaim(this.Account(), phones), successText);
  }
}
