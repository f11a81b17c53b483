import { EQUINOX_LINK_URL, EQUINOX_MEMBERSHIP_URL } from '@core/features/gym/constants';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import type { MerchantEntity } from '@core/features/merchants/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { openEquinoxDeepLink } from './class-press';
import { WithinEquinoxFlow } from './flow/EquinoxFlowProvider';
import { useEntryCopy } from './sheets/EquinoxSignupRequiredSheet';

interface CardRowProps {
  role?: 'alert';
  title: string;
  subtitle?: string;
  trailing?: ReactNode;
}

function CardRow({ role, title, subtitle, trailing }: CardRowProps) {
  return (
    <View style={styles.row}>
      <Thumbnail icon="logo-equinox-regular" size="lg" />
      <Box role={role} flex={1} gap="between-3xs">
        <Strong.Xxs>{title}</Strong.Xxs>
        {subtitle ? <Secondary.Sm>{subtitle}</Secondary.Sm> : null}
      </Box>
      {trailing}
    </View>
  );
}

export const EquinoxProfileCardSkeleton = () => (
  <LoadingState>
    <View style={styles.row}>
      <Skeleton width={48} height={48} borderRadius={12} />
      <Box flex={1} gap="between-xs">
        <Skeleton width="60%" height={15} />
        <Skeleton width="40%" height={13} />
      </Box>
    </View>
  </LoadingState>
);

/** Offers to join, or to connect the membership that was found. */
export function SignupCard() {
  const copy = useEntryCopy();
  const { openSignUp, connectMembership, isConnecting } = useEquinoxSignUpState();
  return (
    <Box gap="between-md">
      <CardRow title={copy.title} subtitle={copy.subtitle} />
      <Button
        content={copy.ctaText}
        behavior="fill"
        isLoading={!copy.isJoining && isConnecting}
        onPress={copy.isJoining ? openSignUp : connectMembership}
      />
      {copy.showAlreadyMemberLink && (
        <Button
          content="Already a member?"
          treatment="ghost"
          size="small"
          behavior="fill"
          isLoading={isConnecting}
          onPress={connectMembership}
        />
      )}
    </Box>
  );
}

/** For accounts that only the partner can sort out. */
export const LinkAccountCard = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.row}>
    <Box flex={1}>
      <Heading.Xxs isHeading={false} color={SECONDARY_COLOR}>
        Already have an account?
      </Heading.Xxs>
    </Box>
    <Button content="Link" color="contrast" size="small" rightIcon="external-link-bold" onPress={onPress} />
  </View>
);

export function MemberInfoCard() {
  const { memberDetails, openManageSheet } = useEquinoxSignUpState();
  const { facilityName, planName } = memberDetails?.equinoxMembershipInfo ?? {};
  return (
    <PressTarget
      role="button"
      accessibilityHint="Manages your membership"
      onPress={openManageSheet}
      pressedStyle={{ opacity: 0.7 }}
    >
      <CardRow
        title={facilityName ?? 'Equinox member'}
        subtitle={planName ?? 'Your membership is connected'}
        trailing={<Icon token="caret-right-regular" size="content-xs-h" color={SECONDARY_COLOR} />}
      />
    </PressTarget>
  );
}

export const MembershipStatusCard = ({ onUnfreezePress }: { onUnfreezePress: () => void }) => (
  <Box gap="between-md">
    <CardRow title="Your membership is frozen" subtitle="Unfreeze it to book classes and visit your club." />
    <Button
      content="Unfreeze membership"
      color="contrast"
      behavior="fill"
      rightIcon="external-link-bold"
      onPress={onUnfreezePress}
    />
  </Box>
);

const FailedCard = ({ error, onRetry }: { error: unknown; onRetry: () => void }) => (
  <CardRow
    role="alert"
    title="We couldn’t load your membership"
    subtitle={getErrorMessage(error)}
    trailing={<RetryButton size="small" color="secondary" onRetry={onRetry} />}
  />
);

function Content() {
  const { isMemberDetailsSettled, hasFailed, error, readAgain, linkStatusVariant, memberDetails } =
    useEquinoxSignUpState();
  const { linkStatus, equinoxMembershipInfo } = memberDetails ?? {};
  if (!isMemberDetailsSettled) return <EquinoxProfileCardSkeleton />;
  if (hasFailed) return <FailedCard error={error} onRetry={readAgain} />;
  if (linkStatusVariant === 'linked') {
    if (equinoxMembershipInfo?.membershipStatus !== 'FROZEN') return <MemberInfoCard />;
    return <MembershipStatusCard onUnfreezePress={() => void openEquinoxDeepLink(EQUINOX_MEMBERSHIP_URL)} />;
  }
  if (linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED' || linkStatus === 'ACCESS_DENIED') {
    return <LinkAccountCard onPress={() => void openEquinoxDeepLink(EQUINOX_LINK_URL)} />;
  }
  return <SignupCard />;
}

/** Where the member stands with the gym partner, and the next step. */
export const EquinoxProfileCard = ({ merchant }: { merchant?: MerchantEntity }) => (
  <WithinEquinoxFlow merchant={merchant}>
    <Card>
      <Content />
    </Card>
  </WithinEquinoxFlow>
);

export default EquinoxProfileCard;

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 12 } });
