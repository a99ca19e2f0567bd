import { ApiPaths } from './api-paths';

/** Where saved documents are confirmed. No setting changes these. */
export const ConfirmationEndpoints = {
  /** Tells how a document is to be confirmed, and sends the code for it. */
  get GetConfirmationTypes(): string {
    return `${ApiPaths.ClientRestPath}document/confirmation/request`;
  },
  /** Checks the code. */
  get ConfirmationRequest(): string {
    return `${ApiPaths.ClientRestPath}document/confirmation/check/v2`;
  },
};
