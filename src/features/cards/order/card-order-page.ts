import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import {
  DocumentFormFrameComponent,
  DocumentFormPage,
  StoredFilesComponent,
  requestTexts,
} from '@/documents';
import {
  CheckboxControlComponent,
  ControlsCounterControlComponent,
  DatePickerControlComponent,
  FileUploaderControlComponent,
  HintComponent,
  SelectControlComponent,
  SelectProductControlComponent,
  TextControlComponent,
} from '@/ui/forms';
import { FormGroupComponent } from '@/ui/kit';
import { CardCatalogueService } from './card-catalogue-service';
import { CardOrderFormModel } from './card-order-form';

/** Orders a card of the program that the address names. */
@Component({
  selector: 'vn-card-order-page',
  imports: [
    CheckboxControlComponent,
    ControlsCounterControlComponent,
    DatePickerControlComponent,
    DocumentFormFrameComponent,
    FileUploaderControlComponent,
    FormGroupComponent,
    HintComponent,
    SelectControlComponent,
    SelectProductControlComponent,
    StoredFilesComponent,
    TextControlComponent,
  ],
  templateUrl: './card-order-page.html',
})
export class CardOrderPage extends DocumentFormPage<CardOrderFormModel> {
  protected override readonly manager = inject(CardCatalogueService);
  protected override readonly texts = requestTexts;

  override toBack(): void {
    this.replaceWith('/cabinet');
  }

  protected override fillForm(): Observable<CardOrderFormModel> {
    return this.manager.initialize(new CardOrderFormModel(routeParameters(this.route).params['id'] ?? ''));
  }

  protected override getNextPage(): string {
    return '/cabinet';
  }
}
