import { registerPlugin } from '@capacitor/core';

/** Our own plug-in. Its native halves are in the folder `phones`. */
export interface VornetPlugin {
  isRooted(): Promise<{ value: boolean }>;
  clearCache(): Promise<void>;
  openSettings(): Promise<void>;
}

export const Vornet = registerPlugin<VornetPlugin>('Vornet');
