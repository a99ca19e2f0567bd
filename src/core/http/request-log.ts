import { HttpRequest } from '@angular/common/http';
import { MonoTypeOperatorFunction, tap } from 'rxjs';
import { LogLevel, LoggerService } from '@/core/logging';
import { ErrorModel } from './error-model';
import { ResponseEnvelope } from './response-envelope';

/** Names of fields, headers and parameters whose values nobody may read in a log. */
const secrets = /pin|passw|secret|token|auth|session|salt|hash|card_?number|^pan$|^(input)?code|^result$/i;

/** Logs each answer or failure beside the request that it belongs to. */
export function logged(
  { method, url, body }: HttpRequest<unknown>,
  logger: LoggerService,
): MonoTypeOperatorFunction<ResponseEnvelope> {
  const write = (outcome: object) =>
    logger.write(LogLevel.Debug, `${method} ${maskUrl(url)}`, maskSecrets({ body, ...outcome }));
  return tap({
    // An answer without names, such as a key, doesn't say whether it is a secret.
    next: ({ StatusCode, Data }) => write({ StatusCode, Data: typeof Data === 'string' ? '***' : Data }),
    error: ({ StatusCode, ErrorCode, ErrorText, Data }: ErrorModel) =>
      write({ StatusCode, ErrorCode, ErrorText, Data }),
  });
}

/** A copy for the log, in which secrets are stars. */
export function maskSecrets(value: unknown): unknown {
  const copy = JSON.stringify(value, (name, inner: unknown) =>
    secrets.test(name) && inner !== null && typeof inner !== 'object' ? '***' : readJson(inner),
  );
  return copy && JSON.parse(copy);
}

export function maskUrl(url: string): string {
  return url.replace(/([?&])([^=&]+)=([^&]*)/g, (pair, mark: string, name: string) =>
    secrets.test(name) ? `${mark}${name}=***` : pair,
  );
}

/** Bodies are JSON already when they are sent. */
function readJson(value: unknown): unknown {
  try {
    return typeof value === 'string' && /^[{[]/.test(value) ? JSON.parse(value) : value;
  } catch {
    return value;
  }
}
