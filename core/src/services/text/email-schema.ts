import { z } from 'zod';
import { email } from './patterns';

/** What a form shows when an e-mail address is refused. */
export class ValidationError extends Error {
  override name = 'ValidationError';
}

const schema = z.string().trim().min(1, 'Enter your email address').regex(email, 'Enter a valid email address');

export const emailSchema = {
  /** Resolves to the address without blanks around it, else rejects with a `ValidationError`. */
  async validate(text: string): Promise<string> {
    const checked = schema.safeParse(text);
    if (checked.success) return checked.data;
    throw new ValidationError(checked.error.issues[0]?.message);
  },
};
