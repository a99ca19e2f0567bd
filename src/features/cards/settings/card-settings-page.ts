import { Component, inject } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormPage, requestTexts } from '@/documents';
import { CardModel } from '@/products';
import { ClientRequestFormManager, ClientRequestFormModel } from '@/requests';
import { SwitchControlModel, SwitchKind, SwitchToggleControlComponent } from '@/ui/forms';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CardService } from '../card-service';

/** The switch of MIR Accept. Moving it files a request, after which it shows again what the bank has. */
@Component({
  selector: 'vn-card-settings-page',
  imports: [LoadedComponent, PageComponent, SwitchToggleControlComponent],
  template: `
    <vn-page title="Настройки">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить настройки">
        <section class="card card_pad">
          <switch-toggle-control [model]="toggle" />
          <p class="text-note">Для проведения платежей в интернете и привязки карты к онлайн-сервисам</p>
        </section>
      </vn-loaded>
    </vn-page>
  `,
})
export class CardSettingsPage extends DocumentFormPage<ClientRequestFormModel> {
  protected override readonly manager = inject(ClientRequestFormManager);
  protected override readonly leavesUnsent = true;
  protected override readonly texts = { ...requestTexts };
  protected readonly toggle = new SwitchControlModel('ToggleForm', false, {
    label: 'MIR Accept',
    type: SwitchKind.Reverse,
  });

  private readonly cardService = inject(CardService);
  private card?: CardModel;

  constructor() {
    super();
    this.toggle.ValueChanges.subscribe((isOn) => void this.request(!!isOn));
  }

  protected override fillForm(): Observable<ClientRequestFormModel> {
    return forkJoin([
      this.cardService.requireCard(routeParameters(this.route).params['cardId'] ?? '', true),
      this.manager.initialize(new ClientRequestFormModel(), { requestTypeCode: 'req3DS' }),
    ]).pipe(
      map(([card, request]) => {
        this.card = card;
        this.toggle.setSilently(card.Is3dsecure);
        return request;
      }),
    );
  }

  protected override getNextPage(): string {
    return '/cabinet/claims';
  }

  private async request(isOn: boolean): Promise<void> {
    const [request, card] = [this.data.value(), this.card];
    if (!request || !card) {
      return;
    }
    request.ParamValues = [
      { key: 'Operation', value: isOn ? 'ADD' : 'DEL' },
      { key: 'CardNumber', value: card.CardNumber },
    ];
    this.texts.sent = `Заявление на ${isOn ? 'подключение' : 'отключение'} MIR Accept отправлено в банк`;
    this.toggle.setEnableState(false, { emitEvent: false });
    await this.submit(request.MainAction);
    this.toggle.setSilently(card.Is3dsecure);
    this.toggle.setEnableState(true, { emitEvent: false });
  }
}
