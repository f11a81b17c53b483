import { getTierWord } from '@core/features/loyalty/tiers';
import type { LoyaltyUser } from '@core/features/loyalty/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Display, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** The loudest thing of the first screen: what the member has, and how far the next status is. */
export function PointsCard({ loyaltyUser, onPress }: { loyaltyUser: LoyaltyUser; onPress?: () => void }) {
  const { type } = useZelkTheme();
  return (
    <PressTarget onPress={onPress} accessibilityHint="Opens your rewards" pressedStyle={styles.pressed}>
      <ThemeProvider colorOptions={{ mode: type === 'dark' ? 'light' : 'dark' }}>
        <Contents {...loyaltyUser} />
      </ThemeProvider>
    </PressTarget>
  );
}

function Contents(loyaltyUser: LoyaltyUser) {
  return (
    <Box testID="points-card" bg="element/background/surface" radius="radius-xl" p="padding-4xl" gap="between-md">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
        <Label.Md color={SECONDARY_COLOR}>{'Zelk Points'}</Label.Md>
        <Badge content={getTierWord(loyaltyUser.currentTierName)} color="secondary" shape="rounded" size="small" />
      </Box>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Display.Md tabular isHeading={false}>
          {formatNumber(loyaltyUser.availablePoints)}
        </Display.Md>
        <Icon token="caret-right-regular" color={SECONDARY_COLOR} />
      </Box>
      <NextTierProgress {...loyaltyUser} />
    </Box>
  );
}

function NextTierProgress({ tierPoints, nextTierName, nextTierPointThreshold }: LoyaltyUser) {
  // There is no next tier above the highest.
  if (!nextTierName || nextTierPointThreshold === null) return null;
  const missing = Math.max(0, nextTierPointThreshold - tierPoints);
  const way = `${formatNumber(missing)} points to ${getTierWord(nextTierName)}`;
  return (
    <Box gap="between-sm" style={styles.way}>
      {/* The text below says as much. */}
      <View aria-hidden>
        <ProgressBar
          progress={nextTierPointThreshold > 0 ? tierPoints / nextTierPointThreshold : 1}
          accessibilityLabel={way}
        />
      </View>
      <Label.Sm color={SECONDARY_COLOR}>{way}</Label.Sm>
    </Box>
  );
}

const styles = StyleSheet.create({ way: { marginTop: 4 }, pressed: { opacity: 0.85 } });
