import { failureBody, type HttpFailure, serviceError, textOr } from '@core/services/errors/http-failure';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';

export const UNSUPPORTED_OPERATION = 'UNSUPPORTED_OPERATION';

/** What the member reads when this version of the app can't do what was asked. */
const updateNotice = (error: unknown): string =>
  textOr(
    zelkErrorCustomProperties(error)?.message,
    textOr(
      serviceError(error)?.message,
      textOr(failureBody(error)?.message, 'Please update the app to use this feature.'),
    ),
  );

/** Offers the update, then fails the request with the same advice: its screen would ask the member to try again. */
export async function handleUnsupportedOperation(error: HttpFailure): Promise<never> {
  const message = updateNotice(error);
  const body = failureBody(error);
  if (body) body.error = { ...serviceError(error), message, humanReadableMessage: true, retry: false };
  // The toast and its card come with the first notice, not with the first request.
  const toast = await import('./UpdateToast').catch(() => undefined);
  toast?.showUpdateToast(message);
  throw error;
}
