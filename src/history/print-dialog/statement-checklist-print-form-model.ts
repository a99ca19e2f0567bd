import type { ValidatorFn } from '@angular/forms';
import type { ProductBaseModel, ProductSelectItem } from '@/products';
import { CheckboxControlModel } from '@/ui/forms';
import type { StatementDepthModel } from '../statement-form/statement-depth-model';
import { StatementPrintFormModel, getContents } from '../statement-form/statement-print-form-model';
import { StatementContent, StatementFormat, isBookkeepingFormat } from '../statements/statement-request';
import type { StatementRequestModel } from '../statements/statement-request';

const atLeastOne: ValidatorFn = ({ value }) =>
  (value as readonly unknown[] | null)?.length
    ? null
    : { required: { message: 'Необходимо выбрать хотя бы один продукт' } };

/** The form of a statement with a box for each account. Of several none is ticked at first. */
export class StatementChecklistPrintFormModel extends StatementPrintFormModel {
  readonly allSelected = new CheckboxControlModel('AllSelected', false, { label: 'Выбрать всё' });
  readonly boxes: readonly { product: ProductSelectItem; control: CheckboxControlModel }[];

  constructor(accounts: readonly ProductBaseModel[], depth?: StatementDepthModel) {
    super(accounts, depth);
    this.boxes = this.products.ListItems.map((product, index) => ({
      product,
      control: new CheckboxControlModel(`${index}`, accounts.length === 1),
    }));
    this.products.setValidators([atLeastOne]);
    this.boxes.forEach(({ control }) => control.ValueChanges.subscribe(() => this.followBoxes()));
    this.allSelected.ValueChanges.subscribe((all) => this.tick(() => all));
    this.followBoxes();
    // The user hears of a missing account on "Получить", not before the first tap.
    this.products.Control.markAsUntouched();
  }

  override fromModel({ Products }: Pick<StatementRequestModel, 'Products'>): void {
    this.tick(({ Id }) => Products.some((product) => product.Id === Id));
  }

  protected override followFormat(format: StatementFormat): void {
    const unfit = format === StatementFormat.Rtf ? StatementContent.WithLines : undefined;
    const chosen = this.content.getValue();
    const isFixed = isBookkeepingFormat(format);
    this.content.ListItems = getContents(unfit);
    this.content.setValue(isFixed || !chosen || chosen === unfit ? StatementContent.OnlyStmnt : chosen);
    this.content.setReadonly(isFixed);
  }

  private tick(isWanted: (product: ProductSelectItem) => boolean): void {
    this.boxes.forEach(({ product, control }) => control.setSilently(isWanted(product)));
    this.followBoxes();
  }

  private followBoxes(): void {
    const ticked = this.boxes.filter(({ control }) => control.getValue()).map(({ product }) => product);
    this.products.setValue(ticked);
    this.allSelected.setSilently(ticked.length > 0 && ticked.length === this.boxes.length);
  }
}
