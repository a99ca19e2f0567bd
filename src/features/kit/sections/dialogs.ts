/*
 * Puts the kinds of layers the app can raise on one showcase page, from a yes/no question to a
 * lock over the whole screen. Each method of the section opens one layer through an injected
 * service, and what the page must remember, such as the last answer, sits in signals for the
 * template. The modal sample can raise further dialogs from inside itself. The lock sample knows
 * nothing of the layer it lies in: it only emits, and the section does the hiding.
 */
import { Component, inject, signal } from '@angular/core';
import { Subject, map, timer } from 'rxjs';
import {
  ContextMenuModalComponent,
  LockLayer,
  ModalComponentBase,
  ModalLayerComponent,
  ModalLayerForKeyboardComponent,
  ModalService,
  NoConnectionNotice,
} from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-dialogs-section',
  imports: [ModalLayerComponent, ModalLayerForKeyboardComponent, Sample, SectionPage, UiButtonComponent],
  templateUrl: './dialogs.html',
})
export class DialogsSection {
  protected readonly modalService = inject(ModalService);
  protected readonly answer = signal('');
  protected readonly accounts = ['Основной · *4821', 'Налоговый · *0077'];
  protected readonly layer = signal(false);
  protected readonly tallLayer = signal(false);
  private readonly lockLayer = inject(LockLayer);
  private readonly connection = inject(NoConnectionNotice);

  protected async ask(): Promise<void> {
    const isAgreed = await this.modalService.confirm({
      title: 'Удалить черновик платежа?',
      message: 'ООО «Северный лес»<br>48 200,00 ₽',
      yes: 'Удалить',
      isCancelBtnLink: true,
    });
    // Any falsy result counts as a refusal, so 'Удалён' appears only after a real yes.
    this.answer.set(isAgreed ? 'Удалён' : 'Остался');
  }

  protected openSheet(sheetClass = ''): void {
    void this.modalService.open(SampleModal, {}, { sheetClass });
  }

  protected openMenu(): void {
    const actions = [
      { Action: 'createAccount', Title: 'Счёт', Description: 'Расчётный, в рублях или валюте' },
      { Action: 'create_credit', Title: 'Кредит', CssClass: 'isLocked' },
    ];
    void this.modalService.open(ContextMenuModalComponent, { actions });
  }

  /** The second attempt gets through. */
  protected loseConnection(): void {
    // The counter belongs to one call of this method, so the next notice starts again from zero.
    let attempts = 0;
    const retry = map(() => {
      if (++attempts < 2) {
        throw new Error('Нет связи');
      }
    });
    // Each call of the factory builds a new one-second timer, but all of them share `attempts`
    // through `retry`. The first run raises it to 1, which is below 2, and throws; the next raises
    // it to 2 and emits.
    this.connection.open(() => timer(1000).pipe(retry));
  }

  protected lock(): void {
    // Nothing else in this class hides the lock, so without this subscription its button would
    // have no effect.
    this.lockLayer.show(SampleLock).submit.subscribe(() => this.lockLayer.hide());
  }
}

/** A dialog that opens everything that may lie above it. */
@Component({
  selector: 'vn-sample-modal',
  imports: [UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Диалог страницы</h2></header>
    <div class="modal__content stack">
      <vn-ui-button type="secondary" (onClick)="ask()">Спросить</vn-ui-button>
      <vn-ui-button type="secondary" (onClick)="modalService.showHint('Поле заполняет банк.')"
        >Подсказка</vn-ui-button
      >
      <vn-ui-button type="secondary" (onClick)="modalService.showError('Счёт закрыт.')">Ошибка</vn-ui-button>
    </div>
    <footer class="modal__footer">
      <vn-ui-button (onClick)="submit.next(true)">Готово</vn-ui-button>
    </footer>
  `,
})
class SampleModal extends ModalComponentBase {
  protected readonly modalService = inject(ModalService);

  protected ask(): void {
    void this.modalService.confirm({ title: 'Выйти без сохранения?', no: 'Нет' });
  }
}

@Component({
  selector: 'vn-sample-lock',
  imports: [UiButtonComponent],
  template: `<vn-ui-button (onClick)="submit.next()">Открыть замок</vn-ui-button>`,
})
class SampleLock {
  /**
   * Carries no value: the press itself is the message.
   */
  readonly submit = new Subject<void>();
}
