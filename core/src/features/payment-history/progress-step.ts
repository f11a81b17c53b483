import * as s from '@core/services/network/schema';
import type { PaymentProgressStep } from './types';

const stepSchema = s.object<PaymentProgressStep>({ name: s.string });

/** Whatever has a time has happened. */
export const progressStepSchema: s.Schema<PaymentProgressStep> = (value, path) => {
  const step = stepSchema(value, path);
  return { ...step, isReached: step.isReached ?? step.timestamp !== undefined };
};
