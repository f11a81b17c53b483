/** The texts by which the auth service's failures are told apart. */
export const AUTH_ERROR_TYPES = {
  BACKOFF_IN_PROGRESS: 'backoff in progress',
  MAX_ATTEMPTS_EXCEEDED: 'Maximum refresh attempts exceeded',
} as const;

export const isRecoverableAuthError = (message: string) => message.includes(AUTH_ERROR_TYPES.BACKOFF_IN_PROGRESS);
