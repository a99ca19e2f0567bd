import { signal } from '@angular/core';
import type { DepositProgram } from '../catalogue/deposit-program';
import { DepositCalculatorFormModel } from './deposit-calculator-form-model';
import { DepositProgramTile } from './deposit-program-tile';

/** The programs as tiles with their income by months; those that suit come first. */
export class DepositCalculatorListModel {
  readonly Filter: DepositCalculatorFormModel;
  readonly Items = signal<readonly DepositProgramTile[]>([]);
  /** How each of the tiles moved last: "n" down, "b" up. */
  readonly StateAnimate = signal<readonly string[]>([]);

  constructor(programs: readonly DepositProgram[]) {
    this.Items.set(programs.map((program) => new DepositProgramTile(program)));
    this.Filter = new DepositCalculatorFormModel(programs.map(({ Months }) => Months));
    this.filter();
    this.Filter.Form.valueChanges.subscribe(() => this.filter());
  }

  private filter(): void {
    const [before, values] = [this.Items(), this.Filter.toModel()!];
    before.forEach((tile) => tile.calculate(values));
    const after = [...before].sort((one, other) => Number(other.Enabled) - Number(one.Enabled));
    this.Items.set(after);
    this.StateAnimate.set(after.map((tile, place) => markOf(place - before.indexOf(tile))));
  }
}

function markOf(placesDown: number): string {
  if (placesDown === 0) {
    return '';
  }
  return placesDown > 0 ? 'n' : 'b';
}
