import { HttpErrorResponse, HttpHeaders, HttpResponse } from '@angular/common/http';
import { EmptyError, Observable, catchError, map } from 'rxjs';
import { ErrorMessageSettings } from '@/core/settings';
import { safeJsonParse } from '@/core/utilities';
import { ErrorCodeKind, isNotFound } from './error-code-kind';
import { ErrorCodeMessages, codesWithoutTitle } from './error-code-messages';

/** How the bank says no, whatever the status of its answer. */
export interface ErrorRecord {
  errorCode?: string | number;
  errorText?: string;
  errorMessage?: string;
  leftAttempts?: number;
  warningText?: string;
}

/** Every failure that a request or a service reports. */
export class ErrorModel {
  static readonly EmptyErrorText: string = 'Неизвестная ошибка';

  /** The bank's code, or one of `ErrorCodeKind`. */
  ErrorCode?: number;
  /** What the user reads. Empty if nothing is known: then the dialog shows its general text. */
  ErrorText?: string;
  ErrorMessage?: string;
  ErrorTitle?: string;
  /** A warning that the user may accept and go on. */
  WarningText?: string;
  LeftAttempts?: number;
  /** HTTP status, or why the connection failed. */
  StatusCode?: number;
  Headers?: HttpHeaders;
  /** The body of the answer if it was no error record. */
  Data?: unknown;
  /** The failure that this model was made from. */
  OriginError?: unknown;
  /** The user has read it: it isn't shown again, however far it travels. */
  IsShown = false;

  constructor(record?: ErrorRecord | null) {
    if (record) {
      this.ErrorCode = parseInt(`${record.errorCode}`, 10) || 0;
      this.ErrorText = record.errorText;
      this.ErrorMessage = record.errorMessage;
      this.LeftAttempts = record.leftAttempts;
      this.WarningText = record.warningText ?? '';
    }
  }

  /** Nobody knows whether the bank did what it was asked for: no answer of its own came. */
  get IsUnanswered(): boolean {
    const { ErrorCode, StatusCode = 0 } = this;
    return ErrorCode === undefined && (StatusCode < 400 || StatusCode >= 500);
  }

  /** There is no such thing, or not any more. Any other refusal says nothing of that. */
  get IsNotFound(): boolean {
    return isNotFound(this.ErrorCode);
  }

  /** Tells the user what a missing answer means, and how to go on. A refusal keeps the bank's own words. */
  explainUnanswered(text: string): this {
    return this.IsUnanswered ? Object.assign(this, { ErrorTitle: 'Банк не ответил', ErrorText: text }) : this;
  }

  /** The same for a question that comes before the work: without an answer nothing has been done yet. */
  explainUnread(text: string): ErrorModel {
    return this.IsUnanswered
      ? ErrorModel.create(`${text} Попробуйте ещё раз.`, undefined, 'Банк не ответил')
      : this;
  }

  /**
   * Tells a user who may be at something else by now what was refused. A missing answer has words of its own: it may
   * come from a logout, after which nobody is to read whom the company pays.
   */
  nameRefused(subject: string | undefined, title: string): this {
    if (!this.IsUnanswered) {
      this.ErrorTitle ||= title;
      this.ErrorText = [subject, this.ErrorText].filter(Boolean).join('. ');
    }
    return this;
  }

  static create(
    text: string,
    code: number = ErrorCodeKind.Unknown,
    title?: string,
    headers?: HttpHeaders,
  ): ErrorModel {
    return Object.assign(new ErrorModel(), {
      ErrorText: text,
      ErrorCode: code,
      ErrorTitle: title,
      Headers: headers,
      OriginError: text,
    });
  }

  /** The bank has answered, and there is no such thing. */
  static notFound(text: string): ErrorModel {
    return ErrorModel.create(text, ErrorCodeKind.NotFound);
  }

  /** The model of any failure at all. */
  static safeCast(failure: unknown): ErrorModel {
    if (failure instanceof ErrorModel) {
      return failure;
    }
    return Object.assign(ErrorModel.from(failure), { OriginError: failure });
  }

  /** The model of an answer with an error status, whose body may have been read already. */
  static fromHttpError(failure: HttpErrorResponse, body: unknown = failure.error): ErrorModel {
    const model = isErrorRecord(body)
      ? new ErrorModel(body)
      : Object.assign(new ErrorModel(), { Data: body });
    return Object.assign(model, {
      StatusCode: failure.status,
      Headers: failure.headers,
      OriginError: failure,
    });
  }

  /** The model of an answer that says no in spite of its status. */
  static asResponse(answer: HttpResponse<unknown>): ErrorModel {
    const body = typeof answer.body === 'string' ? safeJsonParse(answer.body) : answer.body;
    const model = new ErrorModel(isErrorRecord(body) ? body : { errorText: ErrorModel.EmptyErrorText });
    const { status: StatusCode, headers: Headers } = answer;
    return Object.assign(model, { StatusCode, Headers, OriginError: answer }).SetCustomText();
  }

  /** Fails when the stream delivers an error record as its value. */
  static handleOperationError<T>(stream: Observable<T>): Observable<T> {
    return stream.pipe(
      map((value) => {
        if (isErrorRecord(value)) {
          throw new ErrorModel(value);
        }
        return value;
      }),
      catchError((failure) => {
        throw ErrorModel.safeCast(failure);
      }),
    );
  }

  /** Puts the bank's own text for the code in place of the server's, where the settings ask for it. */
  SetCustomText(): this {
    const { UseCustomErrorMessage, UnusedCustomErrorMessageForCodes } = ErrorMessageSettings.Instance;
    if (UseCustomErrorMessage && this.Data === 'Bad credentials') {
      this.ErrorCode ??= ErrorCodeKind.AuthError;
    }
    const code = this.ErrorCode ?? NaN;
    if (UseCustomErrorMessage && !UnusedCustomErrorMessageForCodes.includes(`${code}`)) {
      this.ErrorText = ErrorCodeMessages[code] ?? this.ErrorText;
      this.ErrorTitle = codesWithoutTitle.includes(code) ? '' : undefined;
    }
    return this;
  }

  private static from(failure: unknown): ErrorModel {
    if (failure instanceof EmptyError) {
      // A request that was dropped, as by a change of the company, ends without a value: the bank may have done it.
      return new ErrorModel();
    }
    if (failure instanceof TypeError) {
      // An answer isn't what it should be, as a rule. What the engine says of it is nothing for the user.
      return Object.assign(new ErrorModel(), { Data: failure.stack });
    }
    if (failure instanceof HttpResponse) {
      return ErrorModel.asResponse(failure);
    }
    if (failure instanceof HttpErrorResponse) {
      return ErrorModel.fromHttpError(failure).SetCustomText();
    }
    if (isErrorRecord(failure) && 'errorText' in failure) {
      return new ErrorModel(failure);
    }
    return ErrorModel.create(typeof failure === 'string' ? failure : ErrorModel.EmptyErrorText);
  }
}

/** The bank says no: mostly with a code, sometimes only in words. */
export function isErrorRecord(value: unknown): value is ErrorRecord {
  return hasErrorCode(value) || !!(value as ErrorRecord | null | undefined)?.errorText;
}

export function hasErrorCode(value: unknown): value is ErrorRecord {
  return typeof value === 'object' && value !== null && 'errorCode' in value;
}
