import { Component, inject, signal } from '@angular/core';
import { SkeletonService } from '@/core/tasks';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, UiButtonComponent } from '@/ui/kit';
import { LoaderComponent, NavbarComponent, SkeletonComponent } from '@/ui/shell';
import { Sample, SectionPage } from '../section-page';

@Component({
  selector: 'vn-shell-section',
  imports: [
    ContentMenuComponent,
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
