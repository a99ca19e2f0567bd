import { Component, inject } from '@angular/core';
import type { Route } from '@angular/router';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { ActionOutcome, DocumentFormFrameComponent, DocumentFormPage, requestTexts } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { ClientRequestFormComponent } from './client-request-form';
import { ClientRequestFormManager } from './client-request-form-manager';
import { ClientRequestFormModel } from './client-request-form-model';
import type { ClientRequestCode } from './client-request-type';

/** A service that a company asks for on the bank's own form. */
export interface ConnectOptions {
  readonly requestTypeCode: ClientRequestCode;
  readonly title: string;
  /** Begins the news of a success: "Заявление на подключение Эквайринга". */
  readonly requestName: string;
  readonly cancelText?: string;
  /** Says how many required fields are filled in. */
  readonly showCounter?: boolean;
  /** Nothing is filed for a company that no branch of the bank serves. */
  readonly needsBranch?: boolean;
  /** Where the user goes once the request is at the bank, whether sent or only saved. */
  nextPage(id: string, outcome: ActionOutcome): string;
}

/**
 * The route of a `ConnectPage`. With `:Id` in its path the form is filled from that earlier request; with the data
 * `mode: 'update'` it changes that request.
 */
export function connectRoute(path: string, connect: ConnectOptions, data?: Route['data']): Route {
  return { path, component: ConnectPage, data: { ...data, connect } };
}

/** Asks the bank to connect a service. */
@Component({
  selector: 'vn-connect-page',
  imports: [ClientRequestFormComponent, DocumentFormFrameComponent],
  template: `
    <vn-document-form-frame
      [title]="options.title"
      [cancelText]="options.cancelText ?? 'Отмена'"
      [page]="this"
    >
      <client-request-form [model]="data.value()" [showCounter]="!!options.showCounter" />
    </vn-document-form-frame>
  `,
})
export class ConnectPage extends DocumentFormPage<ClientRequestFormModel> {
  protected readonly options = this.route.snapshot.data['connect'] as ConnectOptions;
  protected override readonly manager = inject(ClientRequestFormManager);
  protected override readonly texts = {
    ...requestTexts,
    saved: `${this.options.requestName} сохранено.`,
    sent: `${this.options.requestName} отправлено в банк.`,
  };

  private readonly modalService = inject(ModalService);

  override async submit(code: string): Promise<void> {
    if (this.options.needsBranch && !this.data.value()?.checkCityModelExist()) {
      this.modalService.showError(
        'При выполнении операции возникла ошибка. Обратитесь в службу поддержки банка.',
      );
    } else {
      await super.submit(code);
    }
  }

  protected override fillForm(): Observable<ClientRequestFormModel> {
    const { data, params } = routeParameters(this.route);
    return this.manager.initialize(new ClientRequestFormModel(true, true), {
      requestTypeCode: this.options.requestTypeCode,
      docId: params['Id'],
      editMode: data['mode'] === 'update',
    });
  }

  protected override getNextPage({ Id = '' }: ClientRequestFormModel, outcome: ActionOutcome): string {
    return this.options.nextPage(Id, outcome);
  }
}
