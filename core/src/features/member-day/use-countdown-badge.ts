import { getCountdownLabel } from '@core/features/placements/slots/extractors';
import { useTimestamp } from '@core/services/time/use-time';

interface CountdownBadgeInput {
  offer: { isVelloraOffer?: boolean | null };
  enrollmentStartTime?: string | null;
  enrollmentEndTime?: string | null;
}

/** "Drops in 2d 3h", then "Ends in 5h 12m". Nothing for other offers, and nothing once the offer has ended. */
export function useCountdownBadge(input: CountdownBadgeInput): string | undefined {
  const now = useTimestamp({ every: 15_000 });
  if (!input.offer.isVelloraOffer) return undefined;
  const { enrollmentStartTime, enrollmentEndTime } = input;
  return getCountdownLabel(enrollmentStartTime ?? undefined, enrollmentEndTime ?? undefined, now) ?? undefined;
}
