import { StatusBadge } from '@app/shared/loyalty/StatusBadge';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getTierWord } from '@core/features/loyalty/tiers';
import { UserTierNames } from '@core/features/loyalty/types';
import { useTier } from '@core/features/loyalty/use-tier';
import { useUser } from '@core/features/user/use-user';
import { useToday } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Logo, ZelkTiersBrick } from '@kit/icons/brand-marks';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Display, Label } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { describeGoodThrough } from '../texts';
import { getTierColors, VANTOR_ORDER } from '../tier-colors';

const ON_GRADIENT = 'visual/foreground/content/on-scrim-black';
const HEIGHT = 176;

/** The member's status as a card in their tier's colors. The progress block under it reports a failure. */
function CardStatusHeader() {
  const currentTheme = useZelkTheme();
  const { fullName } = useUser();
  const { currentTier } = useTier();
  const { loyaltyUser, loadingLoyaltyUser } = useLoyaltyUser();
  const today = useToday();
  if (loadingLoyaltyUser) return <Skeleton height={HEIGHT} borderRadius={20} />;
  if (!loyaltyUser) return null;

  const { currentTierName, tierGoodThrough } = loyaltyUser;
  const goodThrough = describeGoodThrough(tierGoodThrough, today);
  // Vantor may have no level of its own, and then `currentTier` is the one below it.
  const tier = currentTierName === UserTierNames.VANTOR ? VANTOR_ORDER : currentTier.order;
  const { colorGradient } = getTierColors({ tier, currentTheme });
  return (
    <LinearGradient
      testID="status-card"
      colors={colorGradient}
      start={{ x: 0, y: 1 }}
      end={{ x: 1, y: 0 }}
      style={styles.card}
    >
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-sm">
        <Logo color={ON_GRADIENT} size={22} />
        <StatusBadge>
          {goodThrough && (
            <Label.Sm color={ON_GRADIENT} style={styles.goodThrough}>
              {goodThrough}
            </Label.Sm>
          )}
        </StatusBadge>
      </Box>
      <Box flexDirection="row" alignItems="flex-end" gap="between-md">
        <Box flex={1}>
          <Display.Sm color={ON_GRADIENT} isHeading={false}>
            {getTierWord(currentTierName)}
          </Display.Sm>
          <Body.Sm color={ON_GRADIENT} mask>
            {fullName}
          </Body.Sm>
        </Box>
        <ZelkTiersBrick tier={currentTier.order} width={56} height={56} />
      </Box>
    </LinearGradient>
  );
}

export default withWidgetBoundary(CardStatusHeader);

const styles = StyleSheet.create({
  card: { minHeight: HEIGHT, justifyContent: 'space-between', gap: 16, padding: 20, borderRadius: 20 },
  goodThrough: { flexShrink: 1 },
});
