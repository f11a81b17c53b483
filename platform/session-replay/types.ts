export interface SessionReplay {
  /** One custom event with its properties. */
  event(name: string, properties: Record<string, unknown>): void;
  identify(id: string, properties?: Record<string, unknown>): void;
  anonymize(): void;
  shutdown(): void;
  restart(): void;
}

export interface ReplayEvent {
  name: string;
  properties: Record<string, unknown>;
}
