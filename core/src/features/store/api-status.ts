/** Loading and error of a record that a slice keeps beside others. */
export interface ZelkApiStatus<Data = unknown> {
  loading: boolean;
  error: boolean;
  errorCode: string | null;
  errorMessage: string | null;
  /** What an error state reads. */
  failure?: unknown;
  data?: Data;
}

/**
 * A new object on each call, because the setters below change the record in place.
 */
export const freshApiStatus = (): ZelkApiStatus<never> => ({
  loading: false,
  error: false,
  errorCode: null,
  errorMessage: null,
});

/**
 * Leaves `data` alone, so earlier data can stay on screen during a reload.
 */
export function setZelkApiStatusLoading(record: ZelkApiStatus): void {
  record.loading = true;
  record.error = false;
  record.errorCode = null;
  record.errorMessage = null;
}

export function setZelkApiStatusError(record: ZelkApiStatus, error?: { code?: string; message?: string }): void {
  record.loading = false;
  record.error = true;
  record.errorCode = error?.code || null;
  record.errorMessage = error?.message || null;
  record.failure = error;
}

/**
 * Relies on `setZelkApiStatusLoading` having run before: that is what cleared the error flag, code
 * and message.
 */
export function setZelkApiStatusFulfilled<Data>(record: ZelkApiStatus<Data>, data: Data): void {
  record.loading = false;
  record.data = data;
}
