import { inject } from '@angular/core';
import { UnfinishedPlanChange } from './unfinished-plan-change';

export function joinCabinet(): void {
  inject(UnfinishedPlanChange).start();
}
