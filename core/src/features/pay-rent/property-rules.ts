/*
 * Turns a residence unit into the payment rules that the payRent slice merges into its state. The
 * blocking message comes from a unit parameter first, then from the unit's own field, then from a
 * parameter named after the property's phase.
 */
import type { ResidentUnit } from '@core/features/residence/types';

export interface PropertyPaymentRules {
  paymentBlockedMessage?: string;
  unitInMaintenanceMode: boolean;
  overPaymentAllowed: boolean;
  underPaymentAllowed: boolean;
  overPaymentPercentageLimit: number;
}

const PHASES = new Set(['ONBOARDING', 'OFFBOARDING']);

/** What the current home's property allows. A property that is joining or leaving takes no payments. */
export function paymentRulesOf(unit: ResidentUnit): PropertyPaymentRules {
  const settingOf = (name: string) => unit.parameters?.[name]?.value;
  // Falsy settings become undefined, so `??` can move on to the next source.
  const textOf = (name: string) => (settingOf(name) ? String(settingOf(name)) : undefined);
  const blocked = textOf('RENT_PAYMENT_BLOCKED_MESSAGE') ?? (unit.residentPaymentBlockedMessage || undefined);
  const isInPhase = PHASES.has(unit.propertyStatus ?? '');
  const phaseMessage = isInPhase ? textOf(`${unit.propertyStatus}_PAYMENT_BLOCKED_MESSAGE`) : undefined;
  // A phase blocks even without a message: ONBOARDING with no text gives `unitInMaintenanceMode`
  // true and `paymentBlockedMessage` undefined. A limit that is no number, such as 'abc', becomes
  // 0.
  return {
    paymentBlockedMessage: blocked ?? phaseMessage,
    unitInMaintenanceMode: Boolean(blocked) || isInPhase,
    overPaymentAllowed: unit.overPaymentAllowed ?? true,
    underPaymentAllowed: unit.underPaymentAllowed ?? true,
    overPaymentPercentageLimit: Number(settingOf('OVERPAYMENT_PERCENTAGE_LIMIT') ?? 0) || 0,
  };
}
