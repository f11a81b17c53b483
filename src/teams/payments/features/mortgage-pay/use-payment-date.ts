import { useOneTimePaymentDateRange, validateMortgageDate } from '@core/features/mortgage/dates';
import { toEasternDay } from '@core/features/mortgage/eastern-time';
import { determinePaymentUIState, findFirstPayableDate } from '@core/features/mortgage/restrictions';
import type { MortgagePaymentRestrictions, RestrictionsByDate } from '@core/features/mortgage/types';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { useEffect, useEffectEvent, useState } from 'react';

export type PaymentMode = 'contractual' | 'additional';

/** Chooses the first payable day for the member, once. `isPreset`: the day is settled elsewhere. */
export function useAutoSelectPaymentDate(
  paymentRestrictions: MortgagePaymentRestrictions | undefined,
  setDate: (date: Date) => void,
  isPreset = false,
  isReady = true,
) {
  const [isDone, setDone] = useState(isPreset);
  const restrictions = paymentRestrictions?.restrictions;
  const choose = useEffectEvent(setDate);
  useEffect(() => {
    if (isDone || !(isPreset || (isReady && restrictions))) return;
    setDone(true);
    const date = !isPreset && restrictions && findFirstPayableDate(restrictions);
    if (date) choose(toEasternDay(date));
  }, [isDone, isPreset, isReady, restrictions]);
  return { isAutoSelectPending: !isDone && !isPreset && (!isReady || restrictions !== undefined) };
}

/** The first day on which something can be paid may take the monthly payment alone. */
const findFirstForPrincipal = (today: string, restrictions: RestrictionsByDate = {}) =>
  Object.keys(restrictions)
    .sort()
    .find((day) => day >= today && restrictions[day]?.additionalPrincipalPayment?.allowed);

interface Preset {
  date?: string;
  /** The member can't switch away from it. */
  mode?: PaymentMode;
  /** From this one they can. */
  wantedMode?: PaymentMode;
}

export type PaymentDate = ReturnType<typeof usePaymentDate>;

/** The day and the kind of a one-time payment, which limit each other. */
export function usePaymentDate(paymentRestrictions: MortgagePaymentRestrictions, preset: Preset) {
  const { restrictions } = paymentRestrictions;
  const { minDate, maxDate, fromDate: today } = useOneTimePaymentDateRange();
  const [chosen, setDate] = useState<Date | undefined>(() => (preset.date ? toEasternDay(preset.date) : undefined));
  const [offered, setOffered] = useState<Date>();
  const date = chosen ?? offered;
  const [wantedMode, setMode] = useState(preset.wantedMode);
  function chooseFirst(payable: Date) {
    const forPrincipal = preset.mode === 'additional' && findFirstForPrincipal(today, restrictions);
    setOffered(forPrincipal ? toEasternDay(forPrincipal) : payable);
  }
  const { isAutoSelectPending } = useAutoSelectPaymentDate(paymentRestrictions, chooseFirst, preset.date !== undefined);

  const day = date && toCalendarDate(date);
  const restriction = day && restrictions?.[day];
  const options = determinePaymentUIState(restriction);
  const paymentMode = preset.mode ?? (options.shouldPreSelectAdditional ? 'additional' : (wantedMode ?? 'contractual'));
  const rules = { restrictions, paymentMode, isAutopay: false, maxSelectableDate: maxDate };
  // The form can stay open past midnight in New York.
  const hasPassed = day !== undefined && day < today;
  return {
    ...options,
    isValid: !hasPassed && validateMortgageDate({ ...rules, date }).isValid,
    hasPassed,
    date,
    day,
    /** Absent while it is the one that the form has offered. */
    chosenDay: chosen && day,
    setDate,
    minDate,
    rules,
    restriction,
    paymentMode,
    wantedMode,
    setMode,
    isModeFixed: preset.mode !== undefined,
    isToday: day === today,
    isNextYear: day !== undefined && day.slice(0, 4) > today.slice(0, 4),
    isAutoSelectPending,
  };
}
