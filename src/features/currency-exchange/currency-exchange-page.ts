import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage } from '@/documents';
import { ConversionFormComponent } from './forms/conversion-form';
import { ConversionFormManager } from './forms/conversion-form-manager';
import { ConversionFormModel, SellConversionFormModel } from './forms/conversion-form-model';
import { ConversionFormModelBase } from './forms/conversion-form-model-base';

/** An order to buy currency for rubles, or to sell it. */
@Component({
  selector: 'vn-currency-exchange-page',
  imports: [ConversionFormComponent, DocumentFormFrameComponent],
  template: `
    <vn-document-form-frame [title]="isSale ? 'Продажа валюты' : 'Покупка валюты'" [page]="this">
      @if (data.value(); as form) {
        <vn-conversion-form [model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class CurrencyExchangePage extends DocumentFormPage<ConversionFormModelBase> {
  protected override readonly manager = inject(ConversionFormManager);
  protected readonly isSale = routeParameters(this.route).data['deal'] === 'sell';

  protected override fillForm(): Observable<ConversionFormModelBase> {
    const { data, params } = routeParameters(this.route);
    const form = this.isSale ? new SellConversionFormModel() : new ConversionFormModel();
    return this.manager.initialize(form, {
      docId: params['docId'],
      templateId: params['templateId'],
      editMode: !!data['editMode'],
    });
  }

  protected override getNextPage(): string {
    return '/cabinet';
  }
}
