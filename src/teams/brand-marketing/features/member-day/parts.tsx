/*
 * Small pieces for the member day's screens: a marked description line, a compact countdown and a
 * large countdown card. Both countdowns take their time from hooks and return null when there is
 * nothing to count, so a parent can place them without checking dates first. The card splits the
 * remaining milliseconds once and uses the same parts for its visible boxes and its spoken label,
 * which keeps the two in step.
 */
import { useCountdownBadge } from '@core/features/member-day/use-countdown-badge';
import { spellOutCountdown, splitMilliseconds } from '@core/services/time/event-countdown';
import { useEventCountdown } from '@core/services/time/use-time';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body, Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface LockupProps {
  description: ReactNode;
  isVelloraExclusive?: boolean | null;
  isBenefitExclusive?: boolean | null;
}

const MEMBER_DAY_COLOR = 'action/foreground/content/context';

/** The line under an offer card's title, with a mark for what only members or only the member day has. */
export function ExclusivityLockup({ description, isVelloraExclusive, isBenefitExclusive }: LockupProps) {
  const color = isVelloraExclusive ? MEMBER_DAY_COLOR : SECONDARY_COLOR;
  // The Vellora mark wins when both flags are set. With neither flag this is falsy and no icon is
  // drawn.
  const icon = isVelloraExclusive ? 'vellora-regular' : isBenefitExclusive && 'logo-regular';
  const line = (
    <View style={styles.lockup}>
      {icon && <Icon token={icon} size="content-2xs-h" color={color} />}
      {typeof description === 'string' ? (
        <Body.Sm color={color} numberOfLines={2} style={styles.shrink}>
          {description}
        </Body.Sm>
      ) : (
        description
      )}
    </View>
  );
  // `MEMBER_DAY_COLOR` names a contextual color, so the line needs the 'vellora' context around it
  // to get that context's shade. The ordinary line uses the secondary color and stays in the
  // surrounding theme.
  return isVelloraExclusive ? <ThemeProvider colorOptions={{ context: 'vellora' }}>{line}</ThemeProvider> : line;
}

interface TimedOffer {
  isVelloraOffer?: boolean | null;
  enrollmentStartTime?: string | null;
  enrollmentEndTime?: string | null;
}

/** Follows the time by itself, so keep it a small element. */
export function OfferCountdown({ offer }: { offer: TimedOffer }) {
  const { enrollmentStartTime, enrollmentEndTime } = offer;
  const text = useCountdownBadge({ offer, enrollmentStartTime, enrollmentEndTime });
  if (!text) return null;
  return (
    <View style={styles.countdown}>
      <Icon token="clock-regular" size="content-2xs" color={SECONDARY_COLOR} />
      <Label.Sm tabular color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
        {text}
      </Label.Sm>
    </View>
  );
}

/**
 * The first entry of each pair is a key into the result of `splitMilliseconds`, the second is the
 * text under the number. The order here is the order on screen, and `as const` keeps the keys
 * literal so that `parts[unit]` type-checks.
 */
const UNITS = [
  ['days', 'Days'],
  ['hours', 'Hours'],
  ['minutes', 'Min'],
  ['seconds', 'Sec'],
] as const;

interface CountdownCardProps {
  startDate?: string;
  endDate?: string;
  label: string;
}

/** Counts down to the start, then to the end. Draws nothing once that has passed. */
export function VelloraCountdownCard({ startDate, endDate, label }: CountdownCardProps) {
  const { timeLeft } = useEventCountdown({ startDateTime: startDate, endDateTime: endDate });
  if (!timeLeft) return null;
  // Each number is padded to at least two digits: 5 becomes "05", while 120 days stays "120".
  // Together with tabular figures this keeps the boxes steady as the seconds change. The outer box
  // is one accessible element, so a screen reader gets a single phrase instead of separate numbers
  // and units.
  const parts = splitMilliseconds(timeLeft.totalMilliseconds);
  return (
    <Box gap="between-sm" accessible role="timer" aria-label={`${label} ${spellOutCountdown(parts)}`}>
      <Label.Sm style={styles.centered}>{label}</Label.Sm>
      <View style={styles.units}>
        {UNITS.map(([unit, name]) => (
          <Box
            key={unit}
            flex={1}
            alignItems="center"
            py="padding-lg"
            radius="radius-md"
            bg="element/background/container"
          >
            <Strong.Lg tabular maxFontSizeMultiplier={1.3}>
              {String(parts[unit]).padStart(2, '0')}
            </Strong.Lg>
            <Label.Xs color={SECONDARY_COLOR} maxFontSizeMultiplier={1.3}>
              {name}
            </Label.Xs>
          </Box>
        ))}
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  lockup: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrink: { flexShrink: 1 },
  countdown: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  centered: { textAlign: 'center' },
  units: { flexDirection: 'row', gap: 8 },
});
