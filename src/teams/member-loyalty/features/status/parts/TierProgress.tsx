import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useTier } from '@core/features/loyalty/use-tier';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import type { StatusLevelRecord } from '@core/services/content/records';
import { formatPoints, formatWholeDollars } from '@core/services/format/amounts';
import { Block, type BlockProps } from '@kit/controls/older/Block';
import { ZelkBrickLogo, ZelkTiersBrick } from '@kit/icons/brand-marks';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';
import { canBeEarned, getTrackerFill } from '../rules';
import { describePoints } from '../texts';

/** The content block that shows the member's way through all tiers. */
export const TierProgress = withWidgetBoundary((props: Omit<BlockProps, 'label' | 'labelIcon' | 'children'>) => (
  <Block {...props} label="Zelk Status tracker" labelIcon={<ZelkBrickLogo fontSize={14} noPadding />}>
    <Box p="padding-3xl" gap="between-md">
      <SpendNotice />
      <Tracker />
    </Box>
  </Block>
));

export function SpendNotice() {
  const { loyaltyUser } = useLoyaltyUser();
  if (!loyaltyUser) return null;
  const earned = `You’ve earned ${describePoints(loyaltyUser.tierPoints)}`;
  const spent =
    loyaltyUser.tierSpend > 0 ? ` and spent ${formatWholeDollars(loyaltyUser.tierSpend)} with your Zelk Card` : '';
  return <Secondary.Sm>{`${earned}${spent} toward status.`}</Secondary.Sm>;
}

function Tracker() {
  const styles = useThemedStyles(sheet);
  const levels = useStatusLevels().filter(canBeEarned);
  const { currentTier } = useTier();
  const tierPoints = useLoyaltyUser().loyaltyUser?.tierPoints ?? 0;
  // Whoever was invited to a level beyond these has passed them all.
  const currentIndex = Math.max(0, levels.filter(({ order }) => order <= currentTier.order).length - 1);
  const percent = Math.round(getTrackerFill(levels, currentIndex, tierPoints) * 100);
  const [, ...marked] = levels;
  const next = levels[currentIndex + 1];
  return (
    <View
      accessible
      role="progressbar"
      aria-label={`${currentTier.displayName} status`}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
    >
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${percent}%` }]} />
      </View>
      <View style={styles.markers}>
        {marked.map((level) => (
          <Marker key={level.id} level={level} isNext={level === next} isTop={!next && level === levels.at(-1)} />
        ))}
      </View>
    </View>
  );
}

/** Stands at the right end of its stretch of the bar. Only the next tier and the top, once reached, have text. */
function Marker({ level, isNext, isTop }: { level: StatusLevelRecord; isNext: boolean; isTop: boolean }) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.marker}>
      <View style={[styles.line, isNext && styles.nextLine]} />
      <Box flexDirection="row" alignItems="center" gap="between-2xs">
        {isNext && (
          <Label.Sm color="visual/accent/accent-primary" maxFontSizeMultiplier={1.1}>
            {level.displayName}
          </Label.Sm>
        )}
        {/* The longest name, in capitals, must clear the brick before it on a 320-point screen. */}
        {isTop && <Label.Xs maxFontSizeMultiplier={1.1}>{level.displayName.toUpperCase()}</Label.Xs>}
        <ZelkTiersBrick tier={level.order} />
      </Box>
      {isNext && <Secondary.Xs maxFontSizeMultiplier={1.1}>{formatPoints(level.statusThreshold ?? 0)}</Secondary.Xs>}
    </View>
  );
}

const BAR_HEIGHT = 32;
/** Half a brick, so that the last marker's brick stays inside the block. */
const MARKER_OVERHANG = 8;

const sheet = createThemedStyleSheet({
  track: {
    height: BAR_HEIGHT,
    padding: 2,
    marginRight: MARKER_OVERHANG,
    borderRadius: 4,
    backgroundColor: 'theme:element/background/container',
  },
  fill: { height: 28, borderRadius: 4, backgroundColor: 'theme:visual/accent/accent-primary' },
  markers: { flexDirection: 'row', marginTop: -BAR_HEIGHT, paddingLeft: MARKER_OVERHANG },
  marker: { flex: 1, minWidth: 32, alignItems: 'flex-end' },
  line: {
    width: 1,
    height: 40,
    marginBottom: 4,
    marginRight: MARKER_OVERHANG,
    backgroundColor: 'theme:element/foreground/contour/outline-alternate',
  },
  nextLine: { backgroundColor: 'theme:visual/accent/accent-primary' },
});
