import { Component, computed, inject } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DateFormatPipe, EmptyListComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { PushContainerService } from './push-container-service';

/** The notice that the user tapped, in full. The bank can't be asked for a single one. */
@Component({
  selector: 'vn-push-message-page',
  imports: [DateFormatPipe, EmptyListComponent, PageComponent],
  template: `
    <vn-page title="Входящие">
      @if (notice(); as notice) {
        <dl class="card card_pad">
          <div class="requisites__row">
            <dt class="requisites__cell_title">Тема</dt>
            <dd class="requisites__cell_data">{{ notice.title }}</dd>
          </div>
          @if (notice.message) {
            <div class="requisites__row">
              <dt class="requisites__cell_title">Содержание</dt>
              <dd class="requisites__cell_data">{{ notice.message }}</dd>
            </div>
          }
          @if (notice.sendTime) {
            <div class="requisites__row">
              <dt class="requisites__cell_title">Дата</dt>
              <dd class="requisites__cell_data">{{ notice.sendTime | dateFormat: 'HH:mm dd.MM.yyyy' }}</dd>
            </div>
          }
        </dl>
      } @else {
        <empty-list class="card" icon="warning" title="Ошибка при загрузке данных о пуше" />
      }
    </vn-page>
  `,
})
export class PushMessagePage {
  private readonly id = routeParameters().params['id'] ?? '';
  private readonly container = inject(PushContainerService);

  protected readonly notice = computed(() => this.container.getCurrentPush(this.id));
}
