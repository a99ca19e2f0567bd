import { Component, booleanAttribute, inject, input } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { BarButtonComponent } from '../bar-button';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryImportModal } from './salary-import-modal';

/** Tells the editing page that its payroll was made of a file a moment ago. */
export const justImported = 'justImported';

/** The button in a page's bar that offers the ways to begin a payroll, and opens the one that was begun. */
@Component({
  selector: 'salary-project-import-button',
  imports: [BarButtonComponent],
  template: `
    <salary-project-bar-button
      [icon]="showCreate() ? 'plus' : 'attach'"
      [label]="showCreate() ? 'Новая ведомость' : 'Загрузить из файла'"
      (press)="open()"
    />
  `,
})
export class SalaryImportButtonComponent {
  /** A payroll may also be written by hand. */
  readonly showCreate = input(false, { transform: booleanAttribute });

  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(SalaryNavigation);

  protected async open(): Promise<void> {
    const begun = await this.modalService.open(SalaryImportModal, { showCreate: this.showCreate() });
    if (begun?.importedId) {
      this.navigation.replaceWith(salaryUrls.update(begun.importedId), justImported);
    } else if (begun) {
      this.navigation.open(salaryUrls.newPayroll);
    }
  }
}
