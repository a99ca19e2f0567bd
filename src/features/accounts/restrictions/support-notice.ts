/*
 * Shows an alert that points the user to their bank branch, and to the support phone as well when
 * the settings hold one.
 */
import { Component } from '@angular/core';
import { SettingsRegistry } from '@/core/settings';
import { AlertComponent } from '@/ui/kit';

/** Whom to ask about a restriction. */
@Component({
  selector: 'vn-account-support-notice',
  imports: [AlertComponent],
  template: `
    <vn-alert type="attention" withIcon>
      За получением подробностей обратитесь в <u>ваше отделение банка</u>
      @if (phone) {
        или свяжитесь с сотрудником поддержки по номеру <span>{{ phone }}</span>
      }
    </vn-alert>
  `,
  styles: `
    span {
      display: inline-block;
    }
  `,
})
export class SupportNoticeComponent {
  /**
   * Read once, when the component is created; an empty value leaves out the whole phrase about
   * support.
   */
  protected readonly phone = SettingsRegistry.Instance.CallCenterPhone;
}
