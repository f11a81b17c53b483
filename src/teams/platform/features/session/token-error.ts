/** The session could not be read or renewed. */
export class TokenError extends Error {
  override readonly name = 'TokenError';

  constructor(message: string, cause?: unknown) {
    super(message, cause === undefined ? undefined : { cause });
  }
}
