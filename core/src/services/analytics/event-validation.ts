import { ZelkEventType } from './event-types';
import type { AnalyticsEventProperties } from './product-analytics';

export interface EventValidationIssue {
  field: 'objectType' | 'metadata';
  message: string;
  severity: 'error' | 'warning';
}

export function validateEventProperties(
  eventType: ZelkEventType,
  { objectType, metadata }: Partial<AnalyticsEventProperties>,
): EventValidationIssue[] {
  const issues: EventValidationIssue[] = [];
  const needsObject = eventType === ZelkEventType.OBJECT_CLICK || eventType === ZelkEventType.OBJECT_VIEW;
  if (needsObject && !objectType) {
    issues.push({
      field: 'objectType',
      message: `objectType is required for ${eventType} events`,
      severity: 'error',
    });
  }
  if (!metadata) {
    issues.push({
      field: 'metadata',
      message: 'Metadata object is required for analytics events',
      severity: 'error',
    });
  }
  return issues;
}

export function logValidationErrors(issues: EventValidationIssue[], eventName: string): void {
  const errors = issues.filter(({ severity }) => severity === 'error');
  const warnings = issues.filter(({ severity }) => severity === 'warning');
  if (errors.length > 0) console.error(`[Analytics] Validation errors for ${eventName}:`, errors);
  if (warnings.length > 0) console.warn(`[Analytics] Validation warnings for ${eventName}:`, warnings);
}
