import { calculateTimeUntil } from '@core/services/time/event-countdown';
import { useTimestamp } from '@core/services/time/use-time';

/** Renders every second, on the app's one ticker, so keep it in a small component. */
export function useCountdown(endTime?: string | null) {
  const now = useTimestamp();
  const left = endTime ? calculateTimeUntil(endTime, now) : null;
  const { days = 0, hours = 0, minutes = 0, seconds = 0 } = left ?? {};
  return {
    isExpired: !left,
    formattedCountdown: left && `Ends in ${days}D : ${hours}H : ${minutes}M`,
    daysRemaining: days,
    hoursRemaining: hours,
    minutesRemaining: minutes,
    secondsRemaining: seconds,
  };
}
