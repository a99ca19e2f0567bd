import { DateUtils } from '@/core/utilities';
import type { AtmPointModel } from './atm-point-model';
import { OfficeMapOptions } from './office-map-options';

/** A point as the map, the list and the filter work with it. */
export class AtmItem {
  /** Unknown unless the option `checkWorking` is on. */
  readonly IsWorking?: boolean;
  readonly WorkingStatus?: string;

  static prepareData(points: readonly AtmPointModel[]): AtmItem[] {
    return points.map((point, index) => new AtmItem(point, `${index}`));
  }

  private constructor(
    readonly Atm: AtmPointModel,
    /** Tells it from all others, which neither the bank's id nor the branch code is sure to do. */
    readonly Key: string,
  ) {
    if (OfficeMapOptions.Instance.AtmOptions.CheckWorking) {
      this.IsWorking = DateUtils.isWorkingNow(Atm.Worktime);
      this.WorkingStatus = this.IsWorking ? 'Открыто' : 'Закрыто';
    }
  }

  get CanOpen(): boolean {
    const { Phone, Services, Worktime } = this.Atm;
    return !!(Phone || Services.length || Worktime);
  }
}
