import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { TemplateEditForm } from '@/documents';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { TextEditControlComponent } from '@/ui/forms';
import { TemplateListItemModel } from '../list/template-list-item-model';
import { TemplateMenuComponent } from '../template-menu';

/** The header of a template's pages: its name, which can be changed in place, its menu and its plan. */
@Component({
  selector: 'template-edit-full',
  imports: [TemplateMenuComponent, TextEditControlComponent],
  template: `
    @if (EditNameMode()) {
      <text-edit-control
        [inert]="isSaving()"
        [model]="form.name"
        [form]="form.Form"
        (save)="saveName()"
        (cancel)="EditNameMode.set(false)"
      />
    } @else {
      <header>
        <h2 class="text-strong">{{ name() }}</h2>
        <vn-template-menu
          [model]="item()"
          [isEditing]="isEditing()"
          (rename)="editName()"
          (deleted)="deleted.emit()"
        />
      </header>
    }
    @for (row of item().TemplatePlan.PlanInfoTable; track row.Title) {
      <p class="plan text-small">
        <span>{{ row.Title }}</span> <b>{{ row.Value }}</b>
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s1);
    }
    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin: calc(-1 * var(--s2)) calc(-1 * var(--s3)) calc(-1 * var(--s2)) 0;
      overflow-wrap: anywhere;
    }
    .plan {
      display: flex;
      justify-content: space-between;
      gap: var(--s3);
    }
    b {
      color: var(--ink);
      font-weight: inherit;
      text-align: end;
    }
  `,
  host: { class: 'card card_pad' },
})
export class TemplateEditFullComponent {
  readonly template = input.required<TemplateModel>();
  readonly isEditing = input(false);

  readonly deleted = output<void>();

  protected readonly item = computed(() => new TemplateListItemModel(this.template()));
  /** A new name shows before the template is read again. */
  protected readonly name = linkedSignal(() => this.item().Info);
  protected readonly form = new TemplateEditForm();
  protected readonly EditNameMode = signal(false);
  protected readonly isSaving = signal(false);

  private readonly templateService = inject(TemplateService);
  private readonly modalService = inject(ModalService);

  protected editName(): void {
    this.form.name.setValue(this.name());
    this.EditNameMode.set(true);
  }

  protected saveName(): void {
    if (this.isSaving() || !this.form.checkValid()) {
      return;
    }
    const description = this.template().getDescription();
    description.Name = this.form.name.CurrentValue ?? '';
    this.isSaving.set(true);
    this.templateService
      .changeDescription(description)
      .pipe(finalize(() => this.isSaving.set(false)))
      .subscribe({
        next: ({ Name }) => {
          this.name.set(Name);
          this.EditNameMode.set(false);
        },
        error: (error) =>
          this.modalService.showError(
            ErrorModel.safeCast(error).explainUnanswered(
              'Неизвестно, сохранено ли название. Попробуйте ещё раз.',
            ),
          ),
      });
  }
}
