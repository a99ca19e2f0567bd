import { ServerRecord } from '@/core/utilities';

export enum ContragentRatingCode {
  Good = '1',
  Strange = '2',
  Bad = '3',
}

const verdicts = {
  [ContragentRatingCode.Good]: { CodeCaption: 'Надежный контрагент', CodeCss: 'code-good', Type: 'success' },
  [ContragentRatingCode.Strange]: {
    CodeCaption: 'Требующий внимания',
    CodeCss: 'code-strange',
    Type: 'attention',
  },
  [ContragentRatingCode.Bad]: { CodeCaption: 'Ненадежный контрагент', CodeCss: 'code-bad', Type: 'error' },
} as const;

/** How reliable a counterparty is, as the rating service sees it. */
export class ContragentRatingModel {
  /** Absent when the service has no opinion. */
  readonly Code?: ContragentRatingCode;
  readonly CodeCaption: string;
  /** The class that draws its picture. */
  readonly CodeCss?: string;
  /** The kind of alert that says it. */
  readonly Type?: 'success' | 'attention' | 'error';
  readonly Inn: string;
  readonly Kpp: string;
  readonly Fullname: string;

  /** A report that names no INN is about the one that was asked for. */
  constructor(report: object, askedInn = '') {
    const sent = new ServerRecord(report);
    const code = new ServerRecord(sent.record('Rating')).text('Type');
    this.Code = Object.values(ContragentRatingCode).find((known: string) => known === code);
    const verdict = this.Code && verdicts[this.Code];
    this.CodeCaption = verdict?.CodeCaption ?? '';
    this.CodeCss = verdict?.CodeCss;
    this.Type = verdict?.Type;
    const requisites = new ServerRecord(sent.record('Requisites'));
    this.Inn = requisites.text('Inn') || askedInn;
    this.Kpp = requisites.text('Kpp');
    this.Fullname = new ServerRecord(requisites.record('Name')).text('Short');
  }

  /** The counterparty as a document names its payee. */
  toContragentRequisites(): object {
    const name = this.Fullname;
    return {
      corrInn: this.Inn,
      corrKpp: this.Kpp,
      corrFirstname: name,
      corrLastname: name,
      corrFullname: name,
    };
  }
}
