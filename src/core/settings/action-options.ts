/** How an action that the server allows is offered to the user. */
export interface ActionOption {
  title: string;
  enabled: boolean;
  /** Actions with a higher number come first. */
  order?: number;
  /** Not offered for several items at once. */
  ignoreAsCommon?: boolean;
}

/** Actions by their code. */
export type ActionOptions = Readonly<Partial<Record<string, ActionOption>>>;
