import { getEarlyAccessOffers, isBookingTimeReached } from '@core/features/experiences/rules';
import type { Experience } from '@core/features/experiences/types';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { useTimestamp } from '@core/services/time/use-time';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Label } from '@kit/typography/families';
import { formatInZone } from '../rules';

/** When booking opens for whom, until it is open for everyone. */
export function AccessTimes({ experience: { offers, metadata } }: { experience: Experience }) {
  // The rule reads the clock itself, which the compiler can't see.
  'use no memo';
  useTimestamp({ every: 5000 });
  const general = metadata?.bookingStartTime;
  if (!general || isBookingTimeReached(general)) return null;
  const opensAt = (time: string) => (isBookingTimeReached(time) ? 'Open now' : formatInZone(time, DAY_AND_TIME));
  const entries = [
    ...getEarlyAccessOffers(offers).map(({ offerValue }) => ({
      title: offerValue?.displayConfig?.title ?? 'Early access',
      time: offerValue?.bookingStartTime,
      icon: 'star-regular',
    })),
    { title: 'All members', time: general, icon: 'users-regular' },
  ];
  return (
    <RowGroup title="When booking opens">
      {entries.map(({ title, time, icon }) => (
        <ItemRow key={title} icon={icon} title={title} note={time ? <Label.Sm>{opensAt(time)}</Label.Sm> : undefined} />
      ))}
    </RowGroup>
  );
}
