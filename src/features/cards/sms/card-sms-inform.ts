import { Component, DestroyRef, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { map } from 'rxjs';
import { requestTexts } from '@/documents';
import type { CardModel } from '@/products';
import {
  ClientRequestFormManager,
  ClientRequestFormModel,
  ParamValue,
  SmsPhoneRowComponent,
} from '@/requests';
import { ModalService } from '@/ui/dialogs';
import {
  CheckboxControlComponent,
  SelectProductControlComponent,
  SwitchControlModel,
  SwitchKind,
  SwitchToggleControlComponent,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, LoaderComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { PhoneRow, SmsInformFormModel } from './sms-inform-form-model';

const texts = {
  ...requestTexts,
  sent: 'Заявка на подключение/отключение СМС-информирования отправлена в банк.',
};

/** Switches the SMS about a card on and off, and changes their phones. Each change is a signed request. */
@Component({
  selector: 'card-sms-inform',
  imports: [
    CheckboxControlComponent,
    LoadedComponent,
    LoaderComponent,
    SelectProductControlComponent,
    SmsPhoneRowComponent,
    SwitchToggleControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './card-sms-inform.html',
})
export class CardSmsInformComponent {
  readonly model = input.required<CardModel>();

  protected readonly toggle = new SwitchControlModel('ToggleForm', false, {
    label: 'СМС-оповещения',
    type: SwitchKind.Reverse,
  });
  protected readonly data = new CompanyData({
    // A card that was only read anew keeps what is typed.
    params: () => [this.model().Id, this.model().IsSmsInformOn, ...this.model().SmsInformPhones].join(),
    load: () =>
      this.manager.initialize(new ClientRequestFormModel(), { requestTypeCode: 'reqSMSinfo' }).pipe(
        map((request) => {
          this.putSwitchBack();
          return {
            request,
            form: new SmsInformFormModel(this.model(), request.getComissionAccounts('AccComission')),
          };
        }),
      ),
    isForm: true,
  });

  private readonly manager = inject(ClientRequestFormManager);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.data.value()?.request.leave());
    this.toggle.ValueChanges.subscribe((isOn) => {
      const form = this.data.value()?.form;
      if (form && !isOn) {
        void this.switchOff(form);
      }
    });
  }

  protected savePhones(form: SmsInformFormModel, values: ParamValue[]): void {
    if (!form.checkValid()) {
      form.markAsTouched();
    } else if (form.PhoneNew.length === 0) {
      this.modalService.showInfo('Этот номер уже получает СМС-оповещения.');
    } else {
      void this.file(values);
    }
  }

  protected removePhone(form: SmsInformFormModel, row: PhoneRow): void {
    if (!row.Phone) {
      form.removePhoneControl(row);
    } else if (form.checkValid()) {
      void this.file(form.toRemoving(row));
    } else {
      form.markAsTouched();
    }
  }

  protected cancel(form: SmsInformFormModel): void {
    this.putSwitchBack();
    form.reset();
  }

  private async switchOff(form: SmsInformFormModel): Promise<void> {
    if (this.model().IsSmsInformOn) {
      await this.file(form.toSwitchingOff());
      this.putSwitchBack();
    } else {
      form.reset();
    }
  }

  private async file(values: ParamValue[]): Promise<void> {
    const [loaded, url] = [this.data.value(), this.router.url];
    if (!loaded || loaded.request.ActionRunning) {
      return;
    }
    const { request, form } = loaded;
    request.ParamValues = values;
    const outcome = await this.manager.applyAndTell(request, request.MainAction, texts);
    if (outcome?.result === 'unsent' || outcome?.result === 'saved') {
      this.putSwitchBack();
    } else if (outcome?.result === 'sent') {
      request.Id = undefined;
      this.cancel(form);
      if (!request.IsLeft && url === this.router.url) {
        void this.navigation.navigateForward('/cabinet/claims');
      }
    }
  }

  /** The switch shows what the bank has. */
  private putSwitchBack(): void {
    this.toggle.setSilently(this.model().IsSmsInformOn);
  }
}
