import { Component, inject, signal } from '@angular/core';
import { Subject, map, timer } from 'rxjs';
import {
  ContextMenuModalComponent,
  LockLayer,
  ModalButtonModel,
  ModalComponentBase,
  ModalLayerComponent,
  ModalLayerForKeyboardComponent,
  ModalService,
  NoConnectionNotice,
} from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '../section-page';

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

  protected ask(): void {
    this.modalService.showConfirm(
      'Удалить черновик платежа?',
      new ModalButtonModel('Удалить', () => this.answer.set('Удалён')),
      new ModalButtonModel('Отмена', () => this.answer.set('Остался')),
      'ООО «Северный лес»<br>48 200,00 ₽',
      { isCancelBtnLink: true },
    );
  }

  protected openSheet(className = ''): void {
    const container = this.modalService.showModal(SampleModal);
    container.InnerComponent.instance.submit.subscribe(() => container.close());
    void container.open(className);
  }

  protected openMenu(): void {
    const container = this.modalService.showModal(ContextMenuModalComponent);
    const menu = container.InnerComponent.instance;
    menu.initialize([
      { Action: 'createAccount', Title: 'Счёт', Description: 'Расчётный, в рублях или валюте' },
      { Action: 'create_credit', Title: 'Кредит', CssClass: 'isLocked' },
    ]);
    menu.submit.subscribe(() => container.close());
    void container.open();
  }

  /** The second attempt gets through. */
  protected loseConnection(): void {
    let attempts = 0;
    const retry = map(() => {
      if (++attempts < 2) throw new Error('Нет связи');
    });
    this.connection.open(() => timer(1000).pipe(retry));
  }

  protected lock(): void {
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
    this.modalService.showConfirm(
      'Выйти без сохранения?',
      new ModalButtonModel('Да'),
      new ModalButtonModel('Нет'),
    );
  }
}

@Component({
  selector: 'vn-sample-lock',
  imports: [UiButtonComponent],
  template: `<vn-ui-button (onClick)="submit.next()">Открыть замок</vn-ui-button>`,
})
class SampleLock {
  readonly submit = new Subject<void>();
}
