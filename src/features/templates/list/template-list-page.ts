import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { EMPTY, catchError, debounceTime, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { TemplateSettings } from '@/core/settings';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { SearchControlComponent } from '@/ui/forms';
import { EmptyListComponent, IconComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { createPages } from '../template-urls';
import { TemplateItemComponent } from './template-item';
import { TemplateListModel, TemplateListType } from './template-list-model';

/** Milliseconds without a further change after which the list is read again. */
const quietTime = 1000;

/** The templates by which the user pays, or those by which the bank pays on its own: the route's `type` says which. */
@Component({
  selector: 'vn-template-list-page',
  imports: [
    EmptyListComponent,
    IconComponent,
    LoadedComponent,
    PageComponent,
    SearchControlComponent,
    TemplateItemComponent,
    UiButtonComponent,
  ],
  templateUrl: './template-list-page.html',
  styles: `
    .chips {
      margin: calc(-1 * var(--s2)) calc(-1 * var(--s4));
    }
  `,
})
export class TemplateListPage {
  private readonly templateService = inject(TemplateService);
  private readonly navigation = inject(NavController);

  protected readonly templates = new CompanyData({
    load: () => this.templateService.getList().pipe(tap((list) => this.addMissingAmounts(list))),
    reloadOn: this.templateService.onTemplateChange().pipe(debounceTime(quietTime)),
  });
  protected readonly model = new TemplateListModel(
    this.templates.value,
    routeParameters().data['type'] as TemplateListType,
  );
  protected readonly isRegular = this.model.Type === 'regular';
  /** That there were none proves nothing: a regular payment is off while it is changed. */
  protected readonly isEmpty = computed(() => {
    const isOld = this.templates.isLoading() || this.templates.error() !== undefined;
    return isOld && !this.model.TemplateListFiltered().length;
  });
  protected readonly hasFilter = computed(
    () => !this.isRegular && this.model.TemplateListFiltered().length > 0,
  );

  private areAmountsAdded = false;

  /** Shows a template's changes as soon as the user comes back to the list. */
  ionViewWillEnter(): void {
    if (this.templates.value()) {
      this.templates.load();
    }
  }

  protected createTemplate(): void {
    void this.navigation.navigateForward(createPages);
  }

  /** Descriptions from other apps lack the amount. Saving one reloads the list, so this is tried once on a visit. */
  private addMissingAmounts(templates: readonly TemplateModel[]): void {
    const { ResaveDescriptionTemplates } = TemplateSettings.Instance.TemplateOptions;
    if (this.areAmountsAdded || !ResaveDescriptionTemplates) {
      return;
    }
    this.areAmountsAdded = true;
    templates
      .filter(({ TemplateDescription }) => !TemplateDescription.Amount)
      .map((template) => template.getDescription())
      .filter(({ Amount }) => Amount)
      .forEach((description) =>
        this.templateService
          .changeDescription(description)
          .pipe(catchError(() => EMPTY))
          .subscribe(),
      );
  }
}
