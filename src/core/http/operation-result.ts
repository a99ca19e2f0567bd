import { Observable, map, tap } from 'rxjs';
import { ErrorModel, ErrorRecord, isErrorRecord } from './error-model';
import { ResponseEnvelope } from './response-envelope';

/** What came of an operation: its result, or the error that the bank sent in a successful answer. */
export class OperationResult<T = unknown> {
  IsSuccess = false;
  Result?: T;
  ErrorModel?: ErrorModel;

  static handleResponse<T>(answer: ResponseEnvelope<T>): OperationResult<T> {
    return OperationResult.handleResponseWithMap(answer, (data) => data);
  }

  /** Also turns the answer's data into the result. */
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

/** The data of an answer alone; fails when the bank refused in a successful answer. */
export function readData<T>(answer: Observable<ResponseEnvelope<T>>): Observable<T> {
  return ErrorModel.handleOperationError(answer.pipe(map(({ Data }) => Data)));
}

/** As `readData`, for answers that carry a reason only to say no: one without a code is a refusal, too. */
export function readConsent<T>(answer: Observable<ResponseEnvelope<T>>): Observable<T> {
  return readData(answer).pipe(
    tap((data) => {
      const record = data as ErrorRecord | null;
      if (record?.errorText) {
        throw new ErrorModel(record);
      }
    }),
  );
}
