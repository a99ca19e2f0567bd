/** Asks the bank to begin a change of the login, or to send a new code for one that it has begun. */
export class ChangeLoginRequestModel {
  private constructor(
    readonly NewUserName?: string,
    readonly DocId?: string,
    readonly Restart = false,
  ) {}

  static createRequest(login: string): ChangeLoginRequestModel {
    return new ChangeLoginRequestModel(login);
  }

  static repeatRequest(docId: string): ChangeLoginRequestModel {
    return new ChangeLoginRequestModel(undefined, docId, true);
  }

  /** The request's query. */
  toDto(): object {
    return {
      ...(this.Restart && { restart: true }),
      ...(this.NewUserName && { new_username: this.NewUserName }),
      ...(this.DocId && { docId: this.DocId }),
    };
  }
}
