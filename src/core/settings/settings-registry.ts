import { flag, from, merged, present, settings } from './options';

/** The settings at the top level, which belong to no feature. */
export const SettingsRegistry = settings(null, {
  /** The name of this app in the web chat. */
  LocationMP: from('location_MP', present('')),
  /** Input mask of phone numbers, 9 for a digit. */
  PhoneMask: present(''),
  CallCenterPhone: present(''),
  DefaultLogin: present(''),
  DefaultPassword: present(''),
  Links: merged<{ smsTarifs?: string; paymentTarifs?: string }>({}),
  /** Whether the server has further settings to fetch at the start. */
  EnabledAdditionalSettings: flag(),
  TemplateLoadImages: present(false),
  HidePasswordCharacterImmediately: present(false),
});
