export interface TimeRequest {
  /** Public time servers, in the order in which to ask them. */
  servers: readonly string[];
  /** Where the app's own service tells the time. */
  serviceUrl: string;
  /** Milliseconds before one request counts as failed. */
  timeout: number;
}

/** Resolves to the milliseconds by which the device's clock is behind (negative when it is ahead). */
export type MeasureClockError = (request: TimeRequest) => Promise<number>;
