import VelloraCountdownTimer from '@app/teams/member-rewards/features/placements/widgets/VelloraCountdownTimer';
import { useVellora } from '@core/features/member-day/use-vellora';
import { useEventCountdown } from '@core/services/time/use-time';

const INSIDE_MARGINS = { marginHorizontal: 0 };

export default function VelloraTileSection() {
  const { velloraPeriodStart: startDateTime, velloraPeriodEnd: endDateTime } = useVellora().velloraPeriod ?? {};
  const { isActive, timeLeft } = useEventCountdown({ startDateTime, endDateTime });
  // TODO(member-day): show `VelloraCountdownTile`, which leads to the event.
  return isActive && timeLeft ? <VelloraCountdownTimer style={INSIDE_MARGINS} /> : null;
}
