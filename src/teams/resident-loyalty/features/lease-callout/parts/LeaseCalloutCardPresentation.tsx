import { getLeaseStage } from '@core/features/leases/rules';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { describeStatus } from '../../lease/texts';
import type { LeaseOffer } from '../offer';
import { useSwipeableCollapse } from '../use-swipeable-collapse';
import { AnimatedCard, CalloutTitle, HomeIndicator, LeaseInfoBox } from './elements';
import { SigningProgress } from './ProgressTrackerHorizontal';

const BUTTON_PADDING = 48;

interface Props {
  type: 'new-lease' | 'lease-renewal';
  isAuthenticated: boolean;
  title: string;
  offer: LeaseOffer;
  /** Absent once there is nothing left to do. */
  action?: { label: string; offReason?: string | false; onPress: () => void };
  onDecline?: () => void;
}

function DockedCard({ title, offer, action, children }: Props & { children?: ReactNode }) {
  const { isExpanded, toggleExpanded, panGesture, tapGesture, animatedStyle } = useSwipeableCollapse();
  const column = useTextColumn(BUTTON_PADDING);
  const notice = <LeaseInfoBox icon="signature-regular" message={describeStatus(offer.status)} />;
  if (!action) {
    return (
      <AnimatedCard>
        <Box gap="between-md">
          <CalloutTitle title={title} offer={offer} />
          {notice}
        </Box>
      </AnimatedCard>
    );
  }
  return (
    <AnimatedCard hasHomeIndicator>
      <View>
        <GestureDetector gesture={Gesture.Race(panGesture, tapGesture)}>
          <View collapsable={false} style={styles.grip}>
            <HomeIndicator />
            <View style={styles.besideToggle}>
              <CalloutTitle title={title} offer={offer} />
            </View>
          </View>
        </GestureDetector>
        <View style={styles.toggle}>
          <ButtonIcon
            icon={isExpanded ? 'caret-down-bold' : 'caret-up-bold'}
            size="XS"
            treatment="ghost"
            accessibilityLabel={isExpanded ? 'Hide steps' : 'Show steps'}
            onPress={toggleExpanded}
          />
        </View>
      </View>
      <Animated.View aria-hidden={!isExpanded} style={[styles.clipped, animatedStyle]}>
        <Box gap="between-lg" pb="padding-3xl">
          {notice}
          <SigningProgress offer={offer} />
        </Box>
      </Animated.View>
      <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="between-sm">
        {children}
        <Box style={[column, styles.action]}>
          <Button
            content={action.label}
            size="large"
            behavior="fill"
            offReason={action.offReason}
            onPress={action.onPress}
          />
        </Box>
      </Box>
    </AnimatedCard>
  );
}

const SignedOutCard = ({ label, ...props }: Props & { label: string }) => (
  <DockedCard {...props} action={{ label, onPress: askToSignIn }} />
);

const NewLeaseCalloutCardAuthenticated = DockedCard;
const NewLeaseCalloutCardUnauthenticated = (props: Props) => <SignedOutCard {...props} label="Sign in to continue" />;
const LeaseRenewalCalloutCardUnauthenticated = (props: Props) => (
  <SignedOutCard
    {...props}
    label={getLeaseStage(props.offer.status) === 'undecided' ? 'Sign in to renew' : 'Sign in to continue'}
  />
);
const LeaseRenewalCalloutCardAuthenticated = (props: Props) => (
  <DockedCard {...props}>
    {props.onDecline && (
      <Button content="Decline" size="large" color="secondary" onPress={props.onDecline} style={styles.decline} />
    )}
  </DockedCard>
);

export function LeaseCalloutCardPresentation(props: Props) {
  if (props.type === 'new-lease')
    return props.isAuthenticated ? (
      <NewLeaseCalloutCardAuthenticated {...props} />
    ) : (
      <NewLeaseCalloutCardUnauthenticated {...props} />
    );
  if (props.type === 'lease-renewal' && props.isAuthenticated)
    return <LeaseRenewalCalloutCardAuthenticated {...props} />;
  return <LeaseRenewalCalloutCardUnauthenticated {...props} />;
}

const styles = StyleSheet.create({
  grip: { paddingBottom: 14 },
  besideToggle: { paddingRight: 32 },
  toggle: { position: 'absolute', right: 0, top: 11 },
  action: { gap: 8 },
  clipped: { overflow: 'hidden' },
  decline: { alignSelf: 'flex-end' },
});
