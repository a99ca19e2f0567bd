import { Component, computed, inject, input } from '@angular/core';
import { FileShareService } from '@/core/files';
import { toWebAddress } from '@/core/utilities';
import type { ChatMessage } from '@/platform';
import { DateFormatPipe } from '@/ui/kit';

/** A message: the operator's at the left, the user's at the right, the service's own in the middle. */
@Component({
  selector: 'vn-chat-line',
  imports: [DateFormatPipe],
  template: `
    <div class="bubble">
      @if (author()) {
        <b class="author">{{ author() }}</b>
      }
      @if (message().url; as url) {
        <button type="button" class="file" (click)="openFile(url)">
          @if (preview()) {
            <img referrerpolicy="no-referrer" [src]="preview()" [alt]="message().text || 'Изображение'" />
          } @else {
            {{ message().text || 'Изображение' }}
          }
        </button>
      } @else {
        <span class="text">{{ message().text }}</span>
      }
    </div>
    <time class="text-note">{{ message().timestamp | dateFormat: 'H:mm' }}</time>
  `,
  styleUrl: './chat-line.css',
  host: { '[class]': 'kind()' },
})
export class ChatLineComponent {
  readonly message = input.required<ChatMessage>();

  protected readonly kind = computed(() => {
    const { operator, sender } = this.message();
    return operator ? 'operator' : sender ? 'visitor' : 'information';
  });
  protected readonly author = computed(() => this.message().operator?.firstname ?? this.message().sender);
  /** Loaded without a tap, so never from the phone's own files or the app's addresses. */
  protected readonly preview = computed(() => toWebAddress(this.message().thumbUrl));

  private readonly fileShareService = inject(FileShareService);

  protected openFile(url: string): void {
    void this.fileShareService.exportUrlFile(url, this.message().text ?? '');
  }
}
