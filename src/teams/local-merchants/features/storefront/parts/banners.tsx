import { UserTierNames } from '@core/features/loyalty/types';
import { useTier } from '@core/features/loyalty/use-tier';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { DEFAULT_MIN_FREE_DELIVERY, useMinFreeDeliveryQuery } from '../content';
import { FreeDeliveryContent } from '../texts';
import { useIsMemberDay } from './campaigns';

const DEFAULT_GOAL = 50;

/** Rounded up, so that adding what it says is enough. */
export const getFreeDeliveryProgress = (current: number, goal = DEFAULT_GOAL) => ({
  progress: Math.min(1, current / goal),
  title: FreeDeliveryContent.progress.title.replace('X', String(Math.ceil(goal - current))),
});

export function FreeDeliveryProgressBanner({ current, goal = DEFAULT_GOAL }: { current: number; goal?: number }) {
  if (current >= goal) return null;
  const { progress, title } = getFreeDeliveryProgress(current, goal);
  return (
    <Box
      bg="element/background/surface"
      borderColor="element/foreground/contour/outline-alternate"
      radius="radius-lg"
      p="padding-3xl"
      gap="between-md"
      style={styles.bordered}
    >
      <View style={styles.row}>
        <Icon token="shopping-cart-fill" size="content-sm" color="action/foreground/content/context" />
        <Strong.Xxs color="action/foreground/content/context" style={styles.text}>
          {title}
        </Strong.Xxs>
      </View>
      <ProgressBar progress={progress} color="action/foreground/content/context" accessibilityLabel={title} />
    </Box>
  );
}

interface FreeDeliveryProps {
  isBlue: boolean;
  minFreeDeliveryAmount?: number;
}

export const FreeDeliveryBanner = ({
  isBlue,
  minFreeDeliveryAmount = DEFAULT_MIN_FREE_DELIVERY,
}: FreeDeliveryProps) => (
  <Box bg="action/background/context-container" radius="radius-lg" p="padding-3xl" style={styles.row}>
    {!useIsWidestText() && (
      <Icon token={FreeDeliveryContent.blue.icon} size="content-md" color="action/foreground/content/context" />
    )}
    <View style={styles.text}>
      <Strong.Xxs maxFontSizeMultiplier={2.2} color="action/foreground/content/context">
        Complimentary delivery
      </Strong.Xxs>
      <Body.Sm>{isBlue ? `on orders $${minFreeDeliveryAmount}+` : 'on all orders'}</Body.Sm>
    </View>
  </Box>
);

interface FreeDelivery extends Required<FreeDeliveryProps> {
  isBlueTier: boolean;
  /** Without the member's status, `isBlue` is a guess: its terms hold for everyone, but others may need no minimum. */
  isTierKnown: boolean;
}

/** The member's terms of free delivery today. */
export function useFreeDelivery(): FreeDelivery {
  const { currentTier, ownTier } = useTier();
  const isBlueTier = currentTier.statusName === UserTierNames.BLUE;
  const { blueFreeDeliveryMin } = useMinFreeDeliveryQuery();
  const isMemberDay = useIsMemberDay();
  return {
    isBlueTier,
    isTierKnown: ownTier !== undefined,
    isBlue: isBlueTier && !isMemberDay && blueFreeDeliveryMin > 0,
    minFreeDeliveryAmount: blueFreeDeliveryMin,
  };
}

const styles = StyleSheet.create({
  bordered: { borderWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flexShrink: 1 },
});
