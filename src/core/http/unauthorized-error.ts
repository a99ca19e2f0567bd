import { ErrorModel } from './error-model';

/** A request that needs a login was made without one, and wasn't sent. */
export class UnauthorizedError extends ErrorModel {
  override StatusCode = 401;
  override ErrorText = 'Требуется авторизация';
}
