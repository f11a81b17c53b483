/** The reason when a renewal has brought the tokens of another member. */
export const OTHER_MEMBER = 'The renewed tokens belong to another member';

/** The session could not be read or renewed. */
export class TokenError extends Error {
  override readonly name = 'TokenError';

  constructor(message: string, cause?: unknown) {
    super(message, cause === undefined ? undefined : { cause });
  }
}
