import { email } from './patterns';

/** What a form shows when an entry is refused. */
export class ValidationError extends Error {
  override name = 'ValidationError';
}

export const emailSchema = {
  /** Resolves to the address without blanks around it, else rejects with a `ValidationError`. */
  async validate(text: string): Promise<string> {
    const address = text.trim();
    if (!address) throw new ValidationError('Enter your email address');
    if (!email.test(address)) throw new ValidationError('Enter a valid email address');
    return address;
  },
};
