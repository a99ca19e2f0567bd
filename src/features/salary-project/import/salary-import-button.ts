import { Component, booleanAttribute, inject, input } from '@angular/core';
import { ModalService } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';
import { SalaryNavigation, salaryUrls } from '../salary-navigation';
import { SalaryProjectSettings } from '../salary-project-settings';
import { BegunPayroll, SalaryImportModal } from './salary-import-modal';

/** The button in a page's bar that offers the ways to begin a payroll, and opens the one that was begun. */
@Component({
  selector: 'vn-salary-project-import-button',
  imports: [IconComponent],
  template: `
    @if (showCreate() || canImport) {
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="showCreate() ? 'Новая ведомость' : 'Загрузить из файла'"
        (click)="open()"
      >
        <vn-icon [name]="showCreate() ? 'plus' : 'attach'" />
      </button>
    }
  `,
})
export class SalaryImportButtonComponent {
  protected readonly canImport = SalaryProjectSettings.Instance.BasicOptions.OnImportPayroll;

  /** A payroll may also be written by hand. */
  readonly showCreate = input(false, { transform: booleanAttribute });

  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(SalaryNavigation);

  protected async open(): Promise<void> {
    const begun: BegunPayroll | undefined = this.canImport
      ? await this.modalService.open(SalaryImportModal, { showCreate: this.showCreate() })
      : {};
    if (begun?.importedId) {
      this.navigation.replaceWith(salaryUrls.update(begun.importedId), { justImported: !begun.isFound });
    } else if (begun) {
      this.navigation.open(salaryUrls.newPayroll);
    }
  }
}
