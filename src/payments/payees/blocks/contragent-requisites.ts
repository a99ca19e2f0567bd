import { NgComponentOutlet } from '@angular/common';
import { Component, Type, computed, input } from '@angular/core';
import { ContragentFormModelBase, ContragentType } from '@/documents';
import { ContragentNalogComponent } from './contragent-nalog';
import { ContragentPersonComponent } from './contragent-person';
import { ContragentTamozhComponent } from './contragent-tamozh';
import { ContragentUlComponent } from './contragent-ul';

const blocks: Partial<Record<ContragentType, Type<unknown>>> = {
  [ContragentType.FL]: ContragentPersonComponent,
  [ContragentType.IP]: ContragentPersonComponent,
  [ContragentType.UL]: ContragentUlComponent,
  [ContragentType.NALOG]: ContragentNalogComponent,
  [ContragentType.TAMOZH]: ContragentTamozhComponent,
};

/** The fields of a payee, whatever its kind. */
@Component({
  selector: 'vn-contragent-requisites',
  imports: [NgComponentOutlet],
  template: `<ng-container *ngComponentOutlet="block(); inputs: { Model: Model() }" />`,
})
export class ContragentRequisitesComponent {
  /** What `createContragentRequisitesForm` made. */
  readonly Model = input.required<ContragentFormModelBase>();

  protected readonly block = computed(() => blocks[this.Model().CorrType] ?? null);
}
