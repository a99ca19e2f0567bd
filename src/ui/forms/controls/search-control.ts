import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IconComponent } from '@/ui/kit';
import type { TextControlModel } from '../models/text-control-model';
import { ControlBaseDirective } from './control-base';
import { ControlFieldDirective } from './control-field';

/** The field above a list that it searches; the search itself is the list's. */
@Component({
  selector: 'search-control',
  imports: [ControlFieldDirective, IconComponent, ReactiveFormsModule],
  template: `
    @if (model(); as model) {
      <div class="field">
        <input
          #field
          class="field__input"
          enterkeyhint="search"
          [controlField]="this"
          [formControl]="model.Control"
          [placeholder]="model.Placeholder"
          [readonly]="model.Readonly"
          [attr.maxlength]="model.MaxLength"
        />
        <button type="button" class="field__end" aria-label="Найти" (click)="field.focus()">
          <vn-icon name="search" />
        </button>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class SearchControlComponent extends ControlBaseDirective<TextControlModel> {}
