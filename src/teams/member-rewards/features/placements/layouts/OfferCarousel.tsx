import { withKeys } from '@app/shared/offers/ScrollRow';
import type { PlxLayoutProps } from '@app/shared/offers/types';
import { useCountdown } from '@core/features/placements/use-countdown';
import { spellOutCountdown } from '@core/services/time/event-countdown';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SnapCarousel } from './SnapCarousel';

/** Shows only while the offers run; before that, each card says when it drops. */
function EndsIn({ start, end }: { start?: string; end?: string }) {
  const hasStarted = useCountdown(start).isExpired;
  const {
    formattedCountdown,
    daysRemaining: days,
    hoursRemaining: hours,
    minutesRemaining: minutes,
  } = useCountdown(end);
  if (!hasStarted || !formattedCountdown) return null;
  return (
    <Label.Sm
      tabular
      role="timer"
      aria-label={`Ends in ${spellOutCountdown({ days, hours, minutes })}`}
      color={SECONDARY_COLOR}
    >
      {formattedCountdown}
    </Label.Sm>
  );
}

/** One card a page. */
export default function OfferCarousel(props: PlxLayoutProps) {
  const { offers, displayTypeVariant, cardWidth, renderHeader, renderBlock, onScrolledTo } = props;
  const timed = displayTypeVariant === 'COUNTDOWN' ? offers.find(({ endDateTime }) => endDateTime) : undefined;

  const header = (arrows: ReactNode) => (
    <View>
      {renderHeader(arrows)}
      {timed && <EndsIn start={timed.startDateTime} end={timed.endDateTime} />}
    </View>
  );

  return (
    <SnapCarousel
      pageWidth={cardWidth}
      renderHeader={header}
      onPageChange={(page) => offers[page] && onScrolledTo(offers[page], page)}
    >
      {withKeys(offers).map(({ offer, index, key }) => (
        <View key={key} style={{ width: cardWidth }}>
          {renderBlock(offer, index)}
        </View>
      ))}
    </SnapCarousel>
  );
}
