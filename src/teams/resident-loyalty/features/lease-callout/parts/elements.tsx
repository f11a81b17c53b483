import { getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { getTimeLeftText } from '@core/features/leases/texts';
import { isIOS } from '@core/services/config/platform-facts';
import { useClock } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { pageColumn } from '@kit/screen/page-layout';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { FadeInUp, FadeOutUp } from 'react-native-reanimated';
import type { LeaseOffer } from '../offer';

export function LeaseUrgencyBadge({ leaseEndDate }: { leaseEndDate?: string }) {
  const content = useClock(() => getTimeLeftText(leaseEndDate));
  return content ? <Badge content={content} color="error" treatment="fill" size="XS" /> : null;
}

/** The deadline shows only while the next step is the member's. */
export const CalloutTitle = ({ title, offer }: { title: string; offer: LeaseOffer }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-sm" flexShrink={1}>
    {/* The buttons below it must stay in sight. */}
    <Heading.Sm maxFontSizeMultiplier={1.5}>{title}</Heading.Sm>
    {isOneOf(getLeaseStage(offer.status), ['undecided', 'ready']) && (
      <LeaseUrgencyBadge leaseEndDate={offer.expirationTime} />
    )}
  </Box>
);

export function AnimatedCard({
  children,
  hasHomeIndicator = false,
}: {
  children: ReactNode;
  hasHomeIndicator?: boolean;
}) {
  const { bottom } = useZelkSafeInsets();
  // With larger text it scrolls instead of crowding out the offer.
  const maxHeight = useWindowDimensions().height / 2;
  return (
    <Animated.View
      entering={isIOS ? FadeInUp.delay(100).duration(300) : undefined}
      exiting={isIOS ? FadeOutUp.duration(300) : undefined}
    >
      <Box
        bg="element/background/container-lowest"
        borderColor="element/foreground/contour/outline"
        style={{ borderTopWidth: 1, paddingTop: hasHomeIndicator ? 6 : 20, paddingBottom: Math.max(20, bottom) }}
      >
        <ScrollView
          keyboardShouldPersistTaps="handled"
          alwaysBounceVertical={false}
          style={{ flexGrow: 0, maxHeight }}
          contentContainerStyle={pageColumn}
        >
          {children}
        </ScrollView>
      </Box>
    </Animated.View>
  );
}

export const HomeIndicator = () => <Box bg="element/foreground/contour/outline" style={styles.handle} />;

export const LeaseInfoBox = ({
  icon,
  message,
  onClose,
}: {
  icon: IconToken;
  message: string;
  onClose?: () => void;
}) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-xl"
    radius="radius-md"
    bg="action/background/secondary-container"
  >
    <Icon token={icon} size="content-sm" />
    <Body.Sm style={styles.fill} aria-live="polite">
      {message}
    </Body.Sm>
    {onClose && (
      <ButtonIcon
        icon="x-bold"
        color="secondary"
        treatment="solid"
        size="XS"
        accessibilityLabel="Close"
        onPress={onClose}
      />
    )}
  </Box>
);

const styles = StyleSheet.create({
  handle: { alignSelf: 'center', width: 36, height: 5, borderRadius: 2.5, marginBottom: 8 },
  fill: { flex: 1 },
});
