/** Puts the action that signs a document and also sends it in the place of the one that only signs. */
export function withSending(action: string): string {
  return action === 'sign_on_client' ? 'sign_and_send' : action;
}
