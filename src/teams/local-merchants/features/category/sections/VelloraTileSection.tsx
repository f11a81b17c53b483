/*
 * Shows the countdown tile while the period is active and has time left. Until a period is known,
 * both dates reach the countdown as undefined.
 */
import { VelloraCountdownTile } from '@app/teams/brand-marketing/features/member-day/VelloraCountdownTile';
import { useVellora } from '@core/features/member-day/use-vellora';
import { useEventCountdown } from '@core/services/time/use-time';

export default function VelloraTileSection() {
  const { velloraPeriodStart: startDateTime, velloraPeriodEnd: endDateTime } = useVellora().velloraPeriod ?? {};
  const { isActive, timeLeft } = useEventCountdown({ startDateTime, endDateTime });
  return isActive && timeLeft ? <VelloraCountdownTile /> : null;
}
