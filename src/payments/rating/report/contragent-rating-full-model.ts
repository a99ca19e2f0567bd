import { ContragentRatingModel } from '../contragent-rating-model';
import { readRelations } from './relations';
import { ReportPart } from './report-part';
import { readSections } from './report-sections';

/** All that the rating service knows of a counterparty. */
export class ContragentRatingFullModel extends ContragentRatingModel {
  readonly Report: ReturnType<typeof readSections>;
  /** Unset until `fromRelations`. */
  Relations?: ReturnType<typeof readRelations>;

  constructor(report: object, askedInn?: string) {
    super(report, askedInn);
    this.Report = readSections(new ReportPart(report));
  }

  /** Adds what `getRelations` has delivered. */
  fromRelations(answer?: object): void {
    if (answer) {
      this.Relations = readRelations(new ReportPart(answer));
    }
  }
}
