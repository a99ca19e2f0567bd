import { Component, inject, viewChild } from '@angular/core';
import { NavController, ViewWillEnter } from '@ionic/angular/common';
import type { RefresherCustomEvent } from '@ionic/core/components';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { HistoryListComponent } from '@/history/views/lists';
import { ProductPlatesItemsComponent } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { ClickAnimationDirective, IconComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, MainPageSlotComponent, PageContentComponent } from '@/ui/shell';
import { DataLoadingScheduler, UserInfoComponent } from '@/user';
import { CreatePaymentSheetComponent } from './create-payment-sheet';

/** The first thing that a user sees: whose money this is, how much there is, and the ways to use it. */
@Component({
  selector: 'vn-main-page',
  imports: [
    ClickAnimationDirective,
    ContentComponent,
    HistoryListComponent,
    IconComponent,
    IonRefresher,
    IonRefresherContent,
    MainPageSlotComponent,
    PageContentComponent,
    ProductPlatesItemsComponent,
    UiButtonComponent,
    UserInfoComponent,
  ],
  templateUrl: './main-page.html',
  styleUrl: './main-page.css',
})
export class MainPage implements ViewWillEnter {
  protected readonly latest = { numberEntries: 10 };

  private readonly navigation = inject(NavController);
  private readonly modalService = inject(ModalService);
  private readonly scheduler = inject(DataLoadingScheduler);
  private readonly products = viewChild.required(ProductPlatesItemsComponent);

  ionViewWillEnter(): void {
    this.products().completeList();
  }

  protected toUrl(path: string): void {
    void this.navigation.navigateForward(path);
  }

  protected openPaymentSheet(): void {
    void this.modalService.open(CreatePaymentSheetComponent);
  }

  protected refresh({ target }: RefresherCustomEvent): void {
    this.products().closeGroups();
    this.scheduler.start().subscribe(() => void target.complete());
  }
}
