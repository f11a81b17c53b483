/*
 * Chooses one of nine policy texts for a fitness class and fills in how long before the start it
 * can be canceled. `useCancellationPolicy` loads the texts, `selectPolicy` picks one by booking,
 * seat, credit and whether the window is past, and `deriveCancellationText` replaces the
 * placeholder with the words of `describeWindow`. A text whose placeholder can't be filled is
 * withheld by the hook, while `deriveCancellationText` itself returns it unchanged.
 */
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useClock } from '@core/services/time/use-time';
import { isSoulCycle } from './rules';
import type { FitnessClassRecord } from './types';

/** Each text may hold the placeholder "{CANCELLATION WINDOW}". */
interface CancellationPolicyRecord {
  preBookingPolicyCantCancel: string | null;
  preBookingCreditIneligible: string | null;
  preBookingCreditEligible: string | null;
  postBookingPolicyCantCancel: string | null;
  postBookingCreditIneligible: string | null;
  postBookingCreditEligibleWithinWindow: string | null;
  postBookingCreditEligibleOutsideWindow: string | null;
  velloraCancellationPolicy: string | null;
  postBookingVelloraPolicy: string | null;
}

export const CancellationPolicyQuery = graphql<{ cancellationPolicy: CancellationPolicyRecord | null }>(`
  query CancellationPolicyQuery {
    cancellationPolicy {
      preBookingPolicyCantCancel
      preBookingCreditIneligible
      preBookingCreditEligible
      postBookingPolicyCantCancel
      postBookingCreditIneligible
      postBookingCreditEligibleWithinWindow
      postBookingCreditEligibleOutsideWindow
      velloraCancellationPolicy
      postBookingVelloraPolicy
    }
  }
`);

const WINDOW = '{CANCELLATION WINDOW}';

type CancelableClass = Pick<FitnessClassRecord, 'brand' | 'startDateTime' | 'cancellations'>;

/**
 * Empty for 0, so that `describeWindow` can drop the part: 60 minutes read "1 hour", not "1 hour
 * and 0 minutes".
 */
const counted = (count: number, unit: string) => (count ? `${count} ${unit}${count > 1 ? 's' : ''}` : '');

function describeWindow(brand: string, minutes: number): string | undefined {
  if (isSoulCycle(brand)) return 'by 5pm the day prior';
  // A window that ends after the start can't be told as a time before class.
  if (minutes < 0) return undefined;
  if (minutes === 0) return 'before the start of the class';
  const parts = [counted(Math.floor(minutes / 60), 'hour'), counted(minutes % 60, 'minute')];
  return `${parts.filter(Boolean).join(' and ')} before class`;
}

/** Writes the class's own cancellation window into a policy text. */
export function deriveCancellationText(template?: string | null, fitnessClass?: CancelableClass): string | undefined {
  if (!template) return undefined;
  const end = fitnessClass?.cancellations?.cancellationWindowEndTime;
  if (!fitnessClass?.startDateTime || !end) return template;
  // Cut toward zero, so an end less than a minute from the start counts as 0.
  const minutes = Math.trunc((toInstant(fitnessClass.startDateTime) - toInstant(end)) / MINUTE_MS);
  const cancellationWindow = describeWindow(fitnessClass.brand, minutes);
  // A function, because a plain replacement text could hold patterns such as "$&".
  return cancellationWindow ? template.replace(WINDOW, () => cancellationWindow) : template;
}

interface PolicyCase {
  isBooked?: boolean;
  isVelloraSeat?: boolean;
  /** A fitness credit pays for the class. */
  usesCredit?: boolean;
}

/**
 * The order of the checks matters: an open window on a free spot wins over a credit, and once it
 * is past, a free spot is treated like any other seat.
 */
function selectPolicy(isPastWindow: boolean, { isBooked, isVelloraSeat, usesCredit }: PolicyCase) {
  // Most free spots are booked on the day of the class, often too late to give them back.
  if (isVelloraSeat && !isPastWindow) return isBooked ? 'postBookingVelloraPolicy' : 'velloraCancellationPolicy';
  // Comes before the general check of a past window, because a booking paid by credit has its own
  // text for that case too.
  if (isBooked && usesCredit) {
    return isPastWindow ? 'postBookingCreditEligibleOutsideWindow' : 'postBookingCreditEligibleWithinWindow';
  }
  if (isPastWindow) return isBooked ? 'postBookingPolicyCantCancel' : 'preBookingPolicyCantCancel';
  if (isBooked) return 'postBookingCreditIneligible';
  return usesCredit ? 'preBookingCreditEligible' : 'preBookingCreditIneligible';
}

/** The cancellation text of a class for a member who books it, or has booked it. */
export function useCancellationPolicy(fitnessClass?: FitnessClassRecord, policyCase: PolicyCase = {}) {
  const { data } = useContentQuery(CancellationPolicyQuery, { useCache: true });
  // Called before the early return, since hooks must run in the same order on every render;
  // without a class it gives false.
  const isPastWindow = useClock(() => fitnessClass?.getPastCancellationWindow() === true);
  if (!fitnessClass) return undefined;
  const { cancellationWindowEndTime, withinCancellationWindow } = fitnessClass.cancellations ?? {};
  // Whether it can be canceled is then unknown.
  const isUnknown = cancellationWindowEndTime === undefined && withinCancellationWindow === undefined;
  // A free spot still gets its policy when the window is unknown, and the next line then treats
  // the window as not past.
  if (isUnknown && !policyCase.isVelloraSeat) return undefined;
  const policy = selectPolicy(isPastWindow && !isUnknown, policyCase);
  const text = deriveCancellationText(data?.cancellationPolicy?.[policy], fitnessClass);
  // `replace` fills the first placeholder only, so a text that holds it twice is withheld too.
  return text?.includes(WINDOW) ? undefined : text;
}
