import { isTicket } from '@core/features/experiences/rules';
import type { ExperienceBooking } from '@core/features/experiences/types';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { CoreImage } from '@kit/images/CoreImage';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useExperienceData } from '../detail/formatting';

const formatGuests = (count: number) => pluralizeUnit({ count, singularUnitName: 'guest', showCount: true });

const ZELK_CASH = 'Zelk Cash';

/** "$65.00 with Visa ••••9910", part by part. */
function describePayment({ points, zelkCashCents, cardCents, cardName }: ExperienceBooking): [string, string][] {
  const lines: [string, string][] = [];
  if (points) lines.push(['Paid with points', `${formatNumber(points)} points`]);
  if (zelkCashCents) lines.push([ZELK_CASH, formatCents(zelkCashCents)]);
  if (cardCents) lines.push([cardName ?? 'Card', formatCents(cardCents)]);
  const isFree = points === 0 && zelkCashCents === 0 && cardCents === 0;
  return isFree ? [['Price', 'Free']] : lines;
}

/** "1,500 points + $15.00 Zelk Cash + $20.00" */
const describePaid = (booking: ExperienceBooking) =>
  describePayment(booking)
    .map(([label, value]) => (label === ZELK_CASH ? `${value} ${label}` : value))
    .join(' + ');

/** What remains to be told of a booking that is over or canceled. */
export const describePast = (booking: ExperienceBooking) => (isTicket(booking) ? describePaid(booking) : 'Canceled');

const Notch = ({ side }: { side: 'left' | 'right' }) => (
  <Box bg="element/background/section" style={[styles.notch, side === 'left' ? styles.left : styles.right]} />
);

/** What the member has booked, with the code for the door. */
export function BookingTicket({ booking, onOpen }: { booking: ExperienceBooking; onOpen?: () => void }) {
  const { formatDate, formatTime } = useExperienceData();
  const { title, imageUrl, merchant, startsAt, timeZone, quantity, addOnNames, confirmationCode } = booking;
  return (
    <Box
      testID="experience-ticket"
      bg="element/background/surface"
      borderColor="element/foreground/contour/divider"
      borderWidth="stroke-xs"
      radius="radius-lg"
      style={styles.ticket}
    >
      {imageUrl && <CoreImage source={{ uri: imageUrl }} alt="" style={styles.picture} />}
      <Box p="padding-3xl" gap="between-3xs">
        <Label.Xs color="action/foreground/content/context">
          {`${formatDate(startsAt, timeZone)} · ${formatTime(startsAt, timeZone)}`}
        </Label.Xs>
        <Strong.Sm>{title}</Strong.Sm>
        <Secondary.Sm>{[merchant.name, merchant.address].filter(Boolean).join(', ')}</Secondary.Sm>
      </Box>
      <View style={styles.perforation}>
        <Notch side="left" />
        <Box borderColor="element/foreground/contour/divider" style={styles.dashes} />
        <Notch side="right" />
      </View>
      <Box p="padding-3xl" gap="between-sm">
        <View style={styles.code}>
          {confirmationCode && (
            <View style={{ flexShrink: 1 }}>
              <Secondary.Xs>Show this at the door</Secondary.Xs>
              <Strong.Lg mode="mono">{confirmationCode}</Strong.Lg>
            </View>
          )}
          {quantity !== undefined && <Label.Md>{formatGuests(quantity)}</Label.Md>}
        </View>
        <View>
          {addOnNames.length > 0 && <ValueLine label="Add-ons" value={addOnNames.join(', ')} />}
          {describePayment(booking).map(([label, value]) => (
            <ValueLine key={label} label={label} value={value} />
          ))}
        </View>
        {onOpen && (
          <View style={styles.link}>
            <ButtonLink content="Details and directions" accessibilityHint={title} onPress={onOpen} />
          </View>
        )}
      </Box>
    </Box>
  );
}

const NOTCH = 16;

const styles = StyleSheet.create({
  ticket: { overflow: 'hidden' },
  picture: { width: '100%', aspectRatio: 2.4 },
  perforation: { height: NOTCH, justifyContent: 'center' },
  link: { alignItems: 'flex-start' },
  dashes: { marginHorizontal: NOTCH, borderTopWidth: 1.5, borderStyle: 'dashed' },
  notch: { position: 'absolute', top: 0, width: NOTCH, height: NOTCH, borderRadius: NOTCH / 2 },
  left: { left: -NOTCH / 2 },
  right: { right: -NOTCH / 2 },
  code: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'space-between', gap: 12 },
});
