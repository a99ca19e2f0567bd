/*
 * Supplies a page of loading states and action menus with fixed data, and signals the skeleton
 * service as soon as the section is created.
 */
import { Component, inject, signal } from '@angular/core';
import { SkeletonService } from '@/core/tasks';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, UiButtonComponent } from '@/ui/kit';
import { Loadable, LoadedComponent, LoaderComponent, NavbarComponent, SkeletonComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-shell-section',
  imports: [
    ContentMenuComponent,
    LoadedComponent,
    LoaderComponent,
    NavbarComponent,
    Sample,
    SectionPage,
    SkeletonComponent,
    UiButtonComponent,
  ],
  templateUrl: './shell.html',
})
export class ShellSection {
  protected readonly loading = signal(true);
  /**
   * An undefined value means nothing has been loaded, while an empty array is a finished load
   * without results. The last entry has both a value and an error: older data is still there after
   * a failed reload.
   */
  protected readonly loads = [
    { title: 'ожидание', data: loadable(undefined, { isLoading: true }) },
    { title: 'ошибка', data: loadable(undefined, { error: true }) },
    { title: 'пусто', data: loadable([]) },
    { title: 'не обновилось', data: loadable(['Основной счёт'], { error: true }) },
  ];
  protected readonly chosen = signal('');
  protected readonly actions = [
    new ActionButtonModel('editName', 'Изменить название'),
    new ActionButtonModel('requisites', 'Реквизиты'),
    new ActionButtonModel('share', 'Поделиться'),
  ];

  constructor() {
    inject(SkeletonService).OnInit.next(true);
  }
}

/**
 * The getters return what was passed in and `load` does nothing, so a state never changes. Omitted
 * flags count as false.
 */
function loadable(value: unknown, { isLoading = false, error = false } = {}): Loadable {
  return { value: () => value, error: () => error, isLoading: () => isLoading, load: () => {} };
}
