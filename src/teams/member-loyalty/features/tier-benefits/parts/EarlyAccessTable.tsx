import { useTier } from '@core/features/loyalty/use-tier';
import type { TierBenefitRow } from '@core/services/content/fragments/tier-benefit-table';
import { formatDate } from '@core/services/time/date-pattern';
import { useDateCountDown } from '@core/services/time/use-date-count-down';
import { useTimestamp } from '@core/services/time/use-time';
import ZelkIcon from '@kit/icons/ZelkIcon';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { accessTimeOf, isRowOf, sortByAccess } from '../rules';

const describeStart = (time: number) =>
  `Starts ${formatDate(new Date(time), 'MMM D')} at ${formatDate(new Date(time), 'h:mm A')}`;

/** When the member gets access, followed by the tiers that get it sooner. */
export function EarlyAccessTable({ tiers }: { tiers: TierBenefitRow[] }) {
  const { ownTier } = useTier();
  const now = useTimestamp();
  const rows = sortByAccess(tiers);
  const ownRow = rows.find((row) => isRowOf(ownTier, row));
  // A guest, or a tier without a row, waits as long as the last one.
  const latest = rows[0] ? accessTimeOf(rows[0]) : 0;
  const ownTime = ownRow ? accessTimeOf(ownRow) : latest;
  const { hasCountdown, formattedCountdown } = useDateCountDown(new Date(ownTime));

  if (!hasCountdown && now < latest) {
    return <EarlyAccessComponent title="You have early access" description={ownRow?.content[0]?.text ?? undefined} />;
  }
  if (!hasCountdown)
    return <MemberAccessComponent unlockMessage="Open to all members" subtitle="Available now" isLocked={false} />;
  return (
    <View>
      <MemberAccessComponent
        unlockMessage={`Unlocks in ${formattedCountdown.trim()}`}
        subtitle={describeStart(ownTime)}
        isLocked
      />
      {rows
        .filter((row) => accessTimeOf(row) < ownTime)
        .map((row) => (
          <AspiringAccessComponent
            key={row.id}
            tierName={row.tier.displayName}
            subtitle={describeStart(accessTimeOf(row))}
            hideDate={accessTimeOf(row) <= now}
            description={row.content[0]?.text ?? undefined}
          />
        ))}
    </View>
  );
}

/** The top tier's color is a dark brown, which can't be read on a dark page. */
function useDefaultAccent() {
  const { type, statusTier4, newTheme } = useZelkTheme();
  return type === 'dark' ? newTheme.color['visual/fixed/status/vantor-fixed-pale'] : statusTier4;
}

interface MemberAccessProps {
  unlockMessage: string;
  subtitle: string;
  isLocked: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  headerStyle?: StyleProp<GrowingTextStyle>;
}

export function MemberAccessComponent({
  unlockMessage,
  subtitle,
  isLocked,
  containerStyle,
  headerStyle,
}: MemberAccessProps) {
  const { contentStateDisabled } = useZelkTheme();
  return (
    <Box
      bg="element/background/container-low"
      flexDirection="row"
      alignItems="center"
      style={[styles.box, containerStyle]}
    >
      <Box flex={1} gap="between-2xs">
        <Strong.Xs color={SECONDARY_COLOR} style={headerStyle}>
          {unlockMessage}
        </Strong.Xs>
        <Secondary.Md>{subtitle}</Secondary.Md>
      </Box>
      {isLocked && (
        <View style={styles.lock}>
          <ZelkIcon name="lock-2-line" size={32} color={contentStateDisabled} />
        </View>
      )}
    </Box>
  );
}

interface AspiringAccessProps {
  tierName: string;
  subtitle: string;
  hideDate?: boolean;
  accentColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  iconName?: string;
  description?: string;
}

export function AspiringAccessComponent({
  tierName,
  subtitle,
  hideDate,
  accentColor,
  containerStyle,
  iconName = 'lock-2-line',
  description,
}: AspiringAccessProps) {
  return (
    <Box
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/divider"
      style={[styles.box, containerStyle, styles.spaced]}
    >
      <AccentHeading title={`${tierName} Early Access`} iconName={iconName} iconSize={18} color={accentColor} />
      {!hideDate && <Secondary.Md>{subtitle}</Secondary.Md>}
      <Secondary.Sm>{description}</Secondary.Sm>
    </Box>
  );
}

interface EarlyAccessProps {
  title: string;
  description?: string;
  backgroundColor?: string;
  accentColor?: string;
}

export function EarlyAccessComponent({ title, description, backgroundColor, accentColor }: EarlyAccessProps) {
  const { backgroundSecondary } = useZelkTheme();
  return (
    <View style={[styles.box, { backgroundColor: backgroundColor ?? backgroundSecondary }]}>
      <AccentHeading title={title} iconName="zelk" iconSize={20} color={accentColor} />
      <Secondary.Sm>{description}</Secondary.Sm>
    </View>
  );
}

function AccentHeading({
  title,
  iconName,
  iconSize,
  color,
}: {
  title: string;
  iconName: string;
  iconSize: number;
  color?: string;
}) {
  const defaultColor = useDefaultAccent();
  return (
    <View style={styles.heading}>
      <ZelkIcon name={iconName} size={iconSize} color={color ?? defaultColor} />
      <Strong.Xs style={{ color: color ?? defaultColor }}>{title}</Strong.Xs>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 4, padding: 16, borderRadius: 16 },
  spaced: { marginTop: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  lock: { opacity: 0.5 },
});
