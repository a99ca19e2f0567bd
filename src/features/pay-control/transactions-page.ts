import { Component, OnDestroy, effect, inject, signal, untracked } from '@angular/core';
import { NavController, ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { RoutingStateService } from '@/core/navigation';
import { SessionLock } from '@/core/session';
import { PayControlDocumentManagerService, PayControlKeyManagerService } from '@/signing/pay-control';
import { payControlUrl } from '@/signing/ways';
import { ModalService, TapGuardDirective } from '@/ui/dialogs';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { Loadable, LoadedComponent, PageComponent } from '@/ui/shell';

/**
 * What waits for the user's word in PayControl. A single thing opens at once, and without any the user goes back.
 * Leaving the list declines what is on it.
 */
@Component({
  selector: 'vn-pay-control-transactions-page',
  imports: [IconComponent, LoadedComponent, PageComponent, TapGuardDirective, UiButtonComponent],
  templateUrl: './transactions-page.html',
  styles: `
    .row__text {
      display: grid;
    }
  `,
})
export class PayControlTransactionsPage implements ViewWillEnter, ViewWillLeave, OnDestroy {
  protected readonly documentManager = inject(PayControlDocumentManagerService);
  /** The key on this phone is asked, not the company's bank, and only while the page is seen. */
  protected readonly list: Loadable = {
    value: () => (this.state() === 'ready' ? this.documentManager.Documents() : undefined),
    error: () => this.state() === 'failed',
    isLoading: () => this.state() !== 'failed',
    load: () => this.load(),
  };
  /** The decision about all of them is on its way. */
  protected readonly deciding = signal<'confirmAll' | 'declineAll' | undefined>(undefined);

  private readonly keyManager = inject(PayControlKeyManagerService);
  private readonly modalService = inject(ModalService);
  private readonly sessionLock = inject(SessionLock);
  private readonly routingState = inject(RoutingStateService);
  private readonly navigation = inject(NavController);
  private readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  private readonly isShown = signal(false);
  private isDetailOpen = false;

  constructor() {
    this.modalService.closeAll();
    // A notice of something new makes the list unknown again, too.
    effect(() => {
      if (this.isShown() && !this.documentManager.Documents()) {
        untracked(() => void this.load());
      }
    });
  }

  ionViewWillEnter(): void {
    this.isDetailOpen = false;
    this.isShown.set(true);
    if (this.documentManager.Documents()) {
      this.show();
    }
  }

  ionViewWillLeave(): void {
    this.isShown.set(false);
  }

  ngOnDestroy(): void {
    if (this.isDetailOpen) {
      return;
    }
    if (!this.deciding() && this.sessionLock.isUnlocked()) {
      void this.documentManager.declineAll();
    }
    this.documentManager.clear();
  }

  protected toDetail(id: string): void {
    this.isDetailOpen = true;
    void this.navigation.navigateForward([payControlUrl, id]);
  }

  protected async decide(decision: 'confirmAll' | 'declineAll'): Promise<void> {
    this.deciding.set(decision);
    const failed = await this.documentManager[decision]();
    this.deciding.set(undefined);
    if (failed.length > 0) {
      const left = failed.filter(({ Id }) => this.documentManager.getTransaction(Id)).length;
      const action = decision === 'confirmAll' ? 'подтвердить' : 'отменить';
      const lines = [
        left > 0 && `Не удалось ${action} операции: ${left}. Они остались в списке.`,
        left < failed.length && `Уже подтверждены или отменены раньше: ${failed.length - left}.`,
      ];
      this.modalService.showError(lines.filter(Boolean).join('<br>'));
    }
    this.show();
  }

  private async load(): Promise<void> {
    this.state.set('loading');
    try {
      if (await this.keyManager.isAvailableKeyInStoreFromDevise()) {
        await this.documentManager.getTransactionsList();
        this.show();
      } else if (this.isShown()) {
        void this.routingState.toBack();
      }
    } catch {
      this.state.set('failed');
    }
  }

  private show(): void {
    const documents = this.documentManager.Documents();
    if (!this.isShown() || !documents) {
      return; // The user went elsewhere meanwhile, or something new has come: it is being read.
    }
    if (documents.length === 1) {
      // The way back from there skips this page, which another notice may have opened again before it was left.
      if (this.routingState.getNowUrl() === payControlUrl) {
        this.routingState.clearNowUrl();
      }
      this.toDetail(documents[0].Id);
    } else if (documents.length === 0) {
      void this.routingState.toBack();
    } else {
      this.state.set('ready');
    }
  }
}
