import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TextLineBreakerPipe } from '@/ui/kit';
import { SwitchKind } from '../models/switch-control-model';
import type { SwitchControlModel } from '../models/switch-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';

/** An on/off switch, or one between two answers. */
@Component({
  selector: 'switch-toggle-control',
  imports: [ControlFieldDirective, ReactiveFormsModule, TextLineBreakerPipe],
  templateUrl: './switch-toggle-control.html',
  styleUrl: './switch-toggle-control.css',
})
export class SwitchToggleControlComponent extends ControlBaseDirective<SwitchControlModel> {
  protected readonly kinds = SwitchKind;
}
