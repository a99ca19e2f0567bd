import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { GlobalEventService } from '@/core/events';
import { UserSettings } from '@/core/settings';
import { ModalService } from '@/ui/dialogs';
import { BlockInfo } from '../company/organization-model';
import { BlockInfoComponent } from './block-info';

/** More than this would only be tapped away. */
const mostNotices = 2;

/** Reminds the user of a blocked company: when it is opened, and in the sections that move money. */
@Injectable({ providedIn: 'root' })
export class BlockInfoService {
  private readonly modalService = inject(ModalService);
  private blocks: readonly BlockInfo[] = [];

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => (this.blocks = []));
    inject(Router).events.subscribe((event) => {
      if (event instanceof NavigationEnd && isWatched(event.urlAfterRedirects)) {
        this.showBlocks();
      }
    });
  }

  /** To be called with the blocks of each company that is opened: those of a free one, an empty list, end the notices. */
  createBlockInfoModal(blocks: readonly BlockInfo[]): void {
    this.blocks = UserSettings.Instance.Basic.OnShowBlock ? blocks : [];
    this.showBlocks();
  }

  private showBlocks(): void {
    for (const block of this.blocks.slice(0, mostNotices)) {
      this.modalService.showInTurn(() => {
        // The dialog waits in a queue, and the company may have been switched by the time it opens.
        if (!this.blocks.includes(block)) {
          return;
        }
        this.modalService.show(BlockInfoComponent, { block }, { isUnbidden: true });
      });
    }
  }
}

function isWatched(url: string): boolean {
  return UserSettings.Instance.Basic.RoutesForShowBlock.some((route) => url.includes(route));
}
