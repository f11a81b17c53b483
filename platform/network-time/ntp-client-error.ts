const textOr = (value: unknown) => (value === undefined || value === null || value === '' ? 'Empty' : String(value));

/** A time request that failed, with the server that was asked. */
export class NtpClientError extends Error {
  constructor(
    failure: unknown,
    readonly server: string,
  ) {
    const { name, message, stack } = (failure ?? {}) as Partial<Error>;
    super(textOr(message));
    this.name = textOr(name);
    this.stack = stack;
  }
}
