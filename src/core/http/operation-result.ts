import { Observable, OperatorFunction, catchError, map, of, throwError } from 'rxjs';
import { ErrorModel, hasErrorCode, isErrorRecord } from './error-model';
import { ResponseEnvelope } from './response-envelope';

/** What came of an operation: its result, or the error that the bank sent in a successful answer. */
export class OperationResult<T = unknown> {
  IsSuccess = false;
  Result?: T;
  ErrorModel?: ErrorModel;

  static handleResponse<T>(answer: ResponseEnvelope<T>): OperationResult<T> {
    return OperationResult.handleResponseWithMap(answer, (data) => data);
  }

  /** Reads the answer and turns its data into the result. */
  static handleResponseWithMap<Data, T>(
    { Data }: ResponseEnvelope<Data>,
    read: (data: Data) => T,
  ): OperationResult<T> {
    const outcome = new OperationResult<T>();
    return isErrorRecord(Data) ? outcome.error(new ErrorModel(Data)) : outcome.result(read(Data));
  }

  success(): this {
    this.IsSuccess = true;
    return this;
  }

  result(value: T): this {
    this.Result = value;
    return this.success();
  }

  error(model: ErrorModel = ErrorModel.create('Во время операции произошла ошибка')): this {
    this.ErrorModel = model;
    this.IsSuccess = false;
    return this;
  }
}

/** The data of an answer alone; fails when the bank refused in a successful answer, with a code or in words. */
export function readData<T>(answer: Observable<ResponseEnvelope<T>>): Observable<T> {
  return ErrorModel.handleOperationError(answer.pipe(map(({ Data }) => Data)));
}

/**
 * Only for the few answers that bring what was asked for and an error text beside it. Here a code alone refuses: the
 * caller has to look whether anything came.
 */
export function readRemarkedData<T>(answer: Observable<ResponseEnvelope<T>>): Observable<T> {
  return answer.pipe(
    map(({ Data }) => {
      if (hasErrorCode(Data)) {
        throw new ErrorModel(Data);
      }
      return Data;
    }),
  );
}

/** Delivers this in place of what the bank doesn't find. Any other failure goes on. */
export function ifNotFound<T, Substitute>(substitute: Substitute): OperatorFunction<T, T | Substitute> {
  return catchError((error: ErrorModel) => (error.IsNotFound ? of(substitute) : throwError(() => error)));
}
