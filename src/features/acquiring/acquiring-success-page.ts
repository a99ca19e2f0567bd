/*
 * Loads the request named in the address and turns it into options for the success view. While
 * there is no request the options are `undefined`, and the template falls back to the loading and
 * failure states. A change in the document list loads the request again, and the computed options
 * then take up its new status.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { routeParameters } from '@/core/navigation';
import { HistoryService } from '@/history';
import { HistoryOrderSuccessComponent, OrderSuccessOptions } from '@/history/views';
import { ClientRequestService } from '@/requests';
import { ContentComponent, LoadedComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { CompanyData } from '@/user';

/**
 * Used only while the request counts as taken; otherwise there is no title here and the
 * description is the bank's `DeclineInfo`.
 */
const taken = {
  title: 'Ваша заявка принята в работу',
  description: 'В ближайшее время с Вами свяжется сотрудник банка',
};

/** The request that was just sent. It follows what the bank does with it. */
@Component({
  selector: 'vn-acquiring-success-page',
  imports: [
    ContentComponent,
    HistoryOrderSuccessComponent,
    LoadedComponent,
    NavbarComponent,
    PageContentComponent,
  ],
  template: `
    <vn-content hideBg>
      <vn-navbar title="Информация о заявке" />
      @if (options(); as options) {
        <history-order-success [options]="options" (toCabinet)="goHome()" />
      } @else {
        <page-content
          ><vn-loaded [data]="request" failedTitle="Не удалось загрузить данные заявки"
        /></page-content>
      }
    </vn-content>
  `,
})
export class AcquiringSuccessPage {
  private readonly id = routeParameters().params['id'] ?? '';
  private readonly clientRequestService = inject(ClientRequestService);
  private readonly navigation = inject(NavController);

  protected readonly request = new CompanyData({
    load: () => this.clientRequestService.getClientRequestById(this.id),
    reloadOn: inject(HistoryService).onDocumentListChange(),
  });
  protected readonly options = computed((): OrderSuccessOptions | undefined => {
    const request = this.request.value();
    // A declined request doesn't count as taken even if `IsTaken` is set, so the refusal isn't
    // hidden behind the text about acceptance.
    const isTaken = request?.Status?.IsTaken && !request.Status.IsDeclined;
    const texts = isTaken ? taken : { description: request?.DeclineInfo };
    // Returns `undefined` until the request is there, which is what keeps the template on its
    // loading branch.
    return request && { order: request, documentModel: request, ...texts };
  });

  protected goHome(): void {
    // Resets the navigation stack, so going back doesn't return to this page.
    void this.navigation.navigateRoot('/cabinet');
  }
}
