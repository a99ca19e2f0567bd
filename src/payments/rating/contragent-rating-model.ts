import { ServerRecord } from '@/core/utilities';

const verdicts = {
  '1': { CodeCaption: 'Надежный контрагент', Type: 'success' },
  '2': { CodeCaption: 'Требующий внимания', Type: 'attention' },
  '3': { CodeCaption: 'Ненадежный контрагент', Type: 'error' },
} as const;

/** How reliable a counterparty is, as the rating service sees it. */
export class ContragentRatingModel {
  /** Empty when the service has no opinion. */
  readonly CodeCaption: string;
  /** The kind of alert that says it. */
  readonly Type?: 'success' | 'attention' | 'error';

  constructor(report: object) {
    const sent = new ServerRecord(report);
    const code = new ServerRecord(sent.record('Rating')).text('Type');
    const verdict = verdicts[code as keyof typeof verdicts];
    this.CodeCaption = verdict?.CodeCaption ?? '';
    this.Type = verdict?.Type;
  }
}
