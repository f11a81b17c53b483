import { reportError } from '@core/services/errors/report-error';

export const ErrorCategory = {
  LINK_VALIDATION: 'link_validation',
  INVALID_OFFER_DATA: 'invalid_offer_data',
  DATA_QUALITY: 'data_quality',
} as const;
export type ErrorCategory = (typeof ErrorCategory)[keyof typeof ErrorCategory];

const TEAM = 'engineering-marketing';

/** A fault in offer data. It is reported, never thrown. */
export interface ProcessingError {
  message: string;
  /** The function that found it. */
  component: string;
  team: typeof TEAM;
  errorCategory: ErrorCategory;
  context: Record<string, unknown>;
}

export type ProcessingErrorReporter = (error: ProcessingError) => void;

export function captureProcessingError(error: Omit<ProcessingError, 'team'>, reporter?: ProcessingErrorReporter) {
  reporter?.({ ...error, team: TEAM });
}

const reportedFaults = new Set<string>();

/** Sends a fault to crash reporting once per campaign and launch, because the same offers come with every refresh. */
export const reportProcessingError: ProcessingErrorReporter = ({
  message,
  component,
  team,
  errorCategory,
  context,
}) => {
  const fault = `${context.campaignId}:${message}`;
  if (reportedFaults.has(fault)) return;
  reportedFaults.add(fault);
  reportError(new Error(message), {
    source: component,
    level: 'warning',
    tags: { team, errorCategory },
    extras: context,
  });
};
