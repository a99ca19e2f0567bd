import { Component, DestroyRef, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TemplateActionService } from '@/documents';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { TemplateListItemModel } from './list/template-list-item-model';

/** What can be done with a template, behind the dots of its row or its page. */
@Component({
  selector: 'vn-template-menu',
  imports: [ContentMenuComponent],
  template: `<vn-content-menu [model]="entries()" (toAction)="toAction($event)" />`,
})
export class TemplateMenuComponent {
  readonly model = input.required<TemplateListItemModel>();
  /** The template is being edited: the menu offers to rename it instead. */
  readonly isEditing = input(false);

  readonly deleted = output<void>();
  readonly rename = output<void>();

  protected readonly entries = computed(() => {
    const offered = this.model().ActionsCorporate.filter(({ Disabled }) => !Disabled);
    return this.isEditing()
      ? [
          ...offered.filter(({ Action }) => Action !== 'edit'),
          new ActionButtonModel('editName', 'Редактировать название'),
        ]
      : offered;
  });

  private readonly actions = inject(TemplateActionService);
  private readonly destroyRef = inject(DestroyRef);

  protected toAction(action: string): void {
    const { Id } = this.model();
    const run: Record<string, () => unknown> = {
      pay: () => this.actions.toPayment(Id),
      edit: () => this.actions.toEdit(Id),
      createPlan: () => this.actions.createTemplatePlan(Id),
      editPlan: () => this.actions.createTemplatePlan(Id),
      deletePlan: () => this.actions.deleteTemplatePlan(Id),
      history: () => this.actions.toHistory(Id),
      delete: () =>
        this.actions
          .deleteTemplate(Id)
          .pipe(takeUntilDestroyed(this.destroyRef))
          .subscribe(() => this.deleted.emit()),
      editName: () => this.rename.emit(),
    };
    run[action]();
  }
}
