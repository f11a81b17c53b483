import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { toLocalDay } from '@core/services/time/calendar-date';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { getRefundTimeline, type RefundTimelineRow } from '@travel/hotels/refunds';
import type { HotelRate } from '@travel/hotels/types';
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

const COLORS = {
  non: 'validation/foreground/content/error',
  part: 'validation/foreground/content/warning',
  full: 'validation/foreground/content/success',
  'check-in': 'element/foreground/contour/outline-alternate',
} as const satisfies Record<RefundTimelineRow['type'], string>;

interface TimelineProps {
  rate: Pick<HotelRate, 'priceDetails' | 'cancellationTimeline'>;
  checkInDate: string;
}

/** Until when a stay can be canceled, and what is refunded. */
export function CancellationTimeline({ rate, checkInDate }: TimelineProps) {
  const now = useTimestamp({ every: MINUTE_MS });
  const rows = getRefundTimeline(rate, toLocalDay(checkInDate), undefined, now);
  return (
    <Box gap="between-lg">
      <View>
        {rows.map(({ label, description, type }, index) => (
          <View key={`timeline-${index}`} style={styles.row}>
            <View style={styles.points}>
              <Box bg={COLORS[type]} style={styles.point} />
              {index < rows.length - 1 && <Box bg={COLORS[type]} style={styles.bar} />}
            </View>
            <View style={[styles.info, !description && styles.centeredLabel]}>
              <Label.Md>{label}</Label.Md>
              {description ? <Secondary.Sm>{description}</Secondary.Sm> : null}
            </View>
          </View>
        ))}
      </View>
      <Secondary.Xs>*Check-in time based on property’s local time</Secondary.Xs>
    </Box>
  );
}

export function CancellationTimelineSheet({
  ref,
  ...timeline
}: TimelineProps & { ref: RefObject<SheetHandle | null> }) {
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Cancellation policy"
      head={<SheetCloseToolBar title="Cancellation policy" onClose={() => ref.current?.close()} />}
    >
      <Box pb="padding-4xl">
        <CancellationTimeline {...timeline} />
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 34 },
  points: { width: 16, paddingTop: 14 },
  point: { width: 16, height: 16, borderRadius: 8 },
  bar: { position: 'absolute', top: 34, bottom: -10, left: 7, width: 2, borderRadius: 1 },
  info: { flex: 1, gap: 2, marginLeft: 14, paddingTop: 12, paddingBottom: 10 },
  centeredLabel: { paddingTop: 12 },
});
