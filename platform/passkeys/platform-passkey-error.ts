import type { PasskeyErrorKind } from './types';

export class PlatformPasskeyError extends Error {
  constructor(
    readonly error: PasskeyErrorKind,
    message: string,
  ) {
    super(message);
    this.name = 'PlatformPasskeyError';
  }
}
