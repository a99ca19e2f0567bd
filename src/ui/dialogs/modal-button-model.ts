/** A button of a question: its caption and what it does before the question closes. */
export class ModalButtonModel {
  constructor(
    readonly title: string,
    readonly onClick: () => void = () => {},
  ) {}
}
