export type AnalyticsRecord =
  | { kind: 'event'; type: string; properties: Record<string, unknown> }
  | { kind: 'screen'; screen: string; metadata?: Record<string, unknown> };

/** Where the app reports what members do. */
export interface ProductAnalytics {
  send(record: AnalyticsRecord): Promise<void>;
}

/** The service that sends members messages. */
export interface Engagement {
  changeUser(userId: string): void;
  /** At logout, so that the member's messages don't reach whoever uses the device next. */
  clearUser(): void;
}
