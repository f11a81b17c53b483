export interface RestartOptions {
  /** For a member who has just come back to the app, maybe by a link. Default: the first screen. */
  keepsLink?: boolean;
}
