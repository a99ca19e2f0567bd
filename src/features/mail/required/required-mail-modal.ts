import { Component, computed, inject, input, signal } from '@angular/core';
import { finalize } from 'rxjs';
import { StoredFilesComponent } from '@/documents';
import { ModalPageBase, ModalService, TapGuardDirective } from '@/ui/dialogs';
import { SlimScrollDirective } from '@/ui/extras/slim-scroll';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { UserService } from '@/user';
import { MailService } from '../mail-service';
import type { MailMessage } from '../models/mail-message';
import { LetterTextComponent } from '../reading/letter-text';
import { cutFileName } from './cut-file-name';

/** The letters that must be read, one at a time. It closes when all are; the only other way out is the logout. */
@Component({
  selector: 'vn-required-mail-modal',
  imports: [
    IconComponent,
    LetterTextComponent,
    SlimScrollDirective,
    StoredFilesComponent,
    TapGuardDirective,
    UiButtonComponent,
  ],
  template: `
    <header class="modal__header bar">
      <h2 class="modal__title">Письмо из банка</h2>
      <button type="button" class="icon-button" aria-label="Выйти" (click)="logOut()">
        <vn-icon name="exit" />
      </button>
    </header>
    <!-- Drawn anew for each letter, so that it shows from its beginning. -->
    @for (shown of [letter()]; track shown) {
      <section slimScroll height="auto" [attr.aria-label]="shown.Caption">
        <div class="modal__content stack">
          <div>
            <h3 class="text-strong">{{ shown.Caption }}</h3>
            <p class="text-small">{{ shown.CreateDate }}</p>
          </div>
          <vn-letter-text [letter]="shown" />
          @if (files().length) {
            <div>
              <h4 class="text-small">Приложенные документы:</h4>
              <vn-stored-files [files]="files()" />
            </div>
          }
        </div>
      </section>
    }
    <footer class="modal__footer stack stack_close">
      <vn-ui-button
        [vnTapGuard]="letter()"
        [enabled]="!readLetters().includes(letter())"
        [loading]="isMarking()"
        (onClick)="read()"
        >Прочитано</vn-ui-button
      >
      @if (letters().length > 1) {
        <div class="bar">
          <button
            type="button"
            class="icon-button"
            aria-label="Предыдущее письмо"
            [disabled]="index() === 0"
            (click)="step(-1)"
          >
            <vn-icon name="back" />
          </button>
          <span aria-live="polite">{{ position() }}</span>
          <button
            type="button"
            class="icon-button"
            aria-label="Следующее письмо"
            [disabled]="isLast()"
            (click)="step(1)"
          >
            <vn-icon name="right" />
          </button>
        </div>
      }
    </footer>
  `,
  styles: `
    :host {
      min-height: 0;
    }
    section {
      flex: 1 1 0;
      min-height: 160px;
      overflow-wrap: anywhere;
    }
    .bar {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
    header.bar {
      padding-right: var(--s2);
    }
    .bar button:disabled {
      opacity: 0.3;
    }
  `,
  host: { class: 'modal__page' },
})
export class RequiredMailModal extends ModalPageBase {
  readonly letters = input.required<readonly MailMessage[]>();

  protected readonly index = signal(0);
  protected readonly letter = computed(() => this.letters()[this.index()]);
  protected readonly position = computed(() => `${this.index() + 1}/${this.letters().length}`);
  protected readonly isLast = computed(() => this.index() === this.letters().length - 1);
  protected readonly files = computed(() =>
    this.letter().FilledAttachments.map((file) => ({
      FileName: cutFileName(file.FileName),
      FileSize: file.FileSize,
      toLoad: () => file.toLoad(),
    })),
  );
  protected readonly readLetters = signal<readonly MailMessage[]>([]);
  protected readonly isMarking = signal(false);

  private readonly mailService = inject(MailService);
  private readonly modalService = inject(ModalService);
  private readonly userService = inject(UserService);

  protected read(): void {
    const letter = this.letter();
    if (this.isMarking()) {
      return;
    }
    this.isMarking.set(true);
    this.mailService
      .notifyReadMessage(letter.Id ?? '')
      .pipe(finalize(() => this.isMarking.set(false)))
      .subscribe({
        next: () => this.goOnAfter(letter),
        error: (error: unknown) => this.modalService.showError(error),
      });
  }

  protected step(by: number): void {
    this.index.update((index) => index + by);
  }

  /** The logout closes the dialog: until then it keeps covering the cabinet. */
  protected logOut(): void {
    this.userService.logout();
  }

  private goOnAfter(letter: MailMessage): void {
    this.readLetters.update((read) => [...read, letter]);
    if (this.readLetters().length === this.letters().length) {
      this.dismiss();
    } else if (letter === this.letter() && !this.isLast()) {
      this.step(1);
    }
  }
}
