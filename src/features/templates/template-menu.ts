import { Component, DestroyRef, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, timer } from 'rxjs';
import { markPage } from '@/core/navigation';
import { TemplateActionService } from '@/documents';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { TemplateListItemModel } from './list/template-list-item-model';

/** Milliseconds that the menu gets to close. */
const closingTime = 500;

/** What can be done with a template, behind the dots of its row or its page. */
@Component({
  selector: 'template-menu',
  imports: [ContentMenuComponent],
  template: `<vn-content-menu [model]="entries()" (toAction)="choose($event)" />`,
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
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  /** A page that is being covered isn't drawn any more, so the menu has to be gone before another one opens. */
  protected choose(action: string): void {
    const isStillHere = markPage(this.router);
    timer(closingTime)
      .pipe(filter(isStillHere), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.toAction(action));
  }

  private toAction(action: string): void {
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
