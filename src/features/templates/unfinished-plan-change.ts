import { Injectable, effect, inject } from '@angular/core';
import { finalize, of } from 'rxjs';
import { UserPresence } from '@/core/session';
import { WebStorage } from '@/core/storage';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';

/**
 * A regular payment that is changed is off until its user has confirmed it anew. If the app ends before that, whoever
 * next opens the company here hears of it.
 */
@Injectable({ providedIn: 'root' })
export class UnfinishedPlanChange {
  private readonly dataService = inject(DataService);
  private readonly modalService = inject(ModalService);
  private readonly presence = inject(UserPresence);
  private readonly storage = new WebStorage();

  /** Called once, when the cabinet opens for the first time. */
  start(): void {
    effect(() => {
      const company = this.dataService.getPersonalKey();
      if (company && this.storage.getValue(noteOf(company))) {
        void this.tell(company);
      }
    });
  }

  /**
   * Notes that a change begins. Call the returned function when the user is told how it ended. Unless the payment is on
   * again, the note stays until they have read that.
   */
  begin(): (isOn: boolean) => void {
    const note = noteOf(this.dataService.getPersonalKey());
    this.storage.setValue(note, true);
    let release: () => void;
    const isOver = new Promise<void>((resolve) => (release = resolve));
    navigator.locks?.request(note, () => isOver).catch(() => undefined);
    return (isOn) => {
      // A page that is reloaded fails its requests first. Nobody reads what it tells then, and no timer fires any more.
      setTimeout(() => {
        const isHeard = isOn ? of(true) : this.presence.whenRead();
        isHeard.pipe(finalize(release)).subscribe(() => this.storage.reset(note));
      });
    };
  }

  private async tell(company: string): Promise<void> {
    const note = noteOf(company);
    // Another tab may be in the middle of the change: the lock is free once that has ended, or the tab is closed.
    await navigator.locks?.request(note, () => undefined).catch(() => undefined);
    this.modalService.showInTurn(() => {
      // The user may have gone to another company by the time it opens.
      if (this.storage.getValue(note) && this.dataService.getPersonalKey() === company) {
        const message = this.modalService.showAttention(
          'Автоплатеж начали менять, но не закончили. Если его нет в списке автоплатежей, он отключен: создайте его снова из шаблона.',
        );
        message.instance.close.subscribe(() => this.storage.reset(note));
      }
    });
  }
}

function noteOf(company = ''): string {
  return `unfinished_plan_change_${company}`;
}
