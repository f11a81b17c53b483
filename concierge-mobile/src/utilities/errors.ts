import { isRecord } from '@core/services/utilities/is-record';
import { CONCIERGE_TEXT } from '../texts';

export const getErrorCode = (error: unknown) =>
  isRecord(error) && typeof error.code === 'string' ? error.code : undefined;

export function parseSettingsErrorMessage(error: unknown): string | null {
  if (!isRecord(error)) return null;
  if (typeof error.error === 'string') return error.error;
  return isRecord(error.data) && typeof error.data.error === 'string' ? error.data.error : null;
}

const MESSAGE_FIELDS = ['message', 'error', 'detail'];

export function extractApiErrorMessage(error: unknown): string {
  if (!isRecord(error)) return CONCIERGE_TEXT.GENERIC_ERROR;
  // The message of a failed HTTP request is written for developers unless the service says otherwise.
  if ('response' in error && !error.humanReadableMessage) return CONCIERGE_TEXT.GENERIC_ERROR;
  const source = isRecord(error.data) ? error.data : error;
  const texts = MESSAGE_FIELDS.map((field) => source[field]).filter((value) => typeof value === 'string');
  return texts.find(Boolean) ?? CONCIERGE_TEXT.GENERIC_ERROR;
}
