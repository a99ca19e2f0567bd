import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { ChoiceFieldComponent } from '../../controls/choice-field';
import { FormControlContainerComponent } from '../../controls/form-control-container';
import { ItemNamePipe } from '../../controls/item-name';
import { SelectControlComponent } from '../../controls/select-control';

/** A choice of one item that can't be taken back. */
@Component({
  selector: 'select-in-map',
  imports: [ChoiceFieldComponent, FormControlContainerComponent, ItemNamePipe, NgTemplateOutlet],
  templateUrl: './plain-selects.html',
})
export class SelectInMapComponent extends SelectControlComponent {
  protected readonly isFramed = true;
}

/** A select without caption, hint and message: it stands for a row of tabs. */
@Component({
  selector: 'tab-select-control',
  imports: [ChoiceFieldComponent, FormControlContainerComponent, ItemNamePipe, NgTemplateOutlet],
  templateUrl: './plain-selects.html',
})
export class TabSelectControlComponent extends SelectControlComponent {
  protected readonly isFramed = false;
}
