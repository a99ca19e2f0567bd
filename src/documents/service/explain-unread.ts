import { ErrorModel } from '@/core/http';

/** The failure of a question that comes before the work: without an answer nothing has been done yet. */
export function explainUnread(error: unknown, text: string): ErrorModel {
  const failure = ErrorModel.safeCast(error);
  return failure.IsUnanswered
    ? ErrorModel.create(`${text} Попробуйте ещё раз.`, undefined, 'Банк не ответил')
    : failure;
}
