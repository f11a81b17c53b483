import type { ComponentType } from 'react';

/** A crash report on its way out, in the form that the reporting service takes. */
export interface CrashEvent {
  event_id?: string;
  level?: string;
  message?: unknown;
  transaction?: string;
  tags?: Record<string, unknown>;
  exception?: {
    values?: { type?: string; value?: string; mechanism?: { type?: string; handled?: boolean } }[];
  };
  user?: { id?: string; email?: string; username?: string };
  extra?: Record<string, unknown>;
  contexts?: Record<string, unknown>;
  request?: Record<string, unknown>;
  breadcrumbs?: Record<string, unknown>[];
  fingerprint?: string[];
}

export interface CrashEventHint {
  originalException?: unknown;
  attachments?: unknown[];
}

export type CrashLevel = 'fatal' | 'error' | 'warning' | 'log' | 'info' | 'debug';

/** What one report says beside the failure itself. */
export interface ReportScope {
  level?: CrashLevel;
  tags?: Record<string, string>;
  extras?: Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown>>;
}

export interface Breadcrumb {
  category: string;
  message: string;
  level?: CrashLevel;
  data?: Record<string, unknown>;
}

export interface CrashReportingOptions {
  /** Address of the reporting service; without one nothing is sent. */
  dsn?: string;
  environment: string;
  release?: string;
  beforeSend: (event: CrashEvent, hint: CrashEventHint) => CrashEvent | null;
  /** For a phone's own crashes, which are sent without `beforeSend`: what is noted on the way is cleaned right away. */
  cleanStep: (step: Record<string, unknown>) => Record<string, unknown>;
}

type DisplayMarker = ComponentType<{ record?: boolean }>;

export interface CrashReporting {
  start(options: CrashReportingOptions): void;
  captureException(failure: unknown, scope?: ReportScope): void;
  captureMessage(message: string, scope?: ReportScope): void;
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  /** The member's id and nothing else; no id after logout. */
  setUser(id: string | undefined): void;
  registerNavigationContainer(container: unknown): void;
  /** Lines of the structured log that reports carry along. */
  log(level: 'info' | 'warn' | 'error', message: string, attributes?: Record<string, unknown>): void;
  wrapRoot<Props extends object>(root: ComponentType<Props>): ComponentType<Props>;
  /** Measures how long a screen takes to be drawn, under this name. */
  profiled<Props extends object>(screen: ComponentType<Props>, name: string): ComponentType<Props>;
  /** Measure, at each focus, how long a screen takes to show something and to show everything. */
  createDisplayMarkers(useFocusEffect: (effect: () => void) => void): {
    TimeToInitialDisplay: DisplayMarker;
    TimeToFullDisplay: DisplayMarker;
  };
}
