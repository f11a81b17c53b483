// The states of the Lyft account card in which there is no account to show.

import { LyftLogo } from '@app/teams/local-merchants/features/ride-booking/chrome/partner';
import { useAuth } from '@core/features/auth/selectors';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { isLoyaltyMemberSelector } from '@core/features/user/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { accountStatusEvents, ClickEventName } from './events';
import { emptyStateMessage, signInMessage } from './texts';

interface ContentProps {
  title: string;
  subtitle?: string;
  isError?: boolean;
}

export function EmptyStateContent({ title, subtitle, isError = false }: ContentProps) {
  const errorColor = isError ? 'validation/foreground/content/error' : undefined;
  return (
    <Box role={isError ? 'alert' : undefined} gap="between-3xs">
      <Strong.Xs color={errorColor ?? 'element/foreground/content/on-surface'}>{title}</Strong.Xs>
      {subtitle ? <Body.Sm color={errorColor ?? SECONDARY_COLOR}>{subtitle}</Body.Sm> : null}
    </Box>
  );
}

interface EmptyStateProps extends Partial<ContentProps> {
  renderActionButton?: () => ReactNode;
}

export function EmptyState({
  title = emptyStateMessage.title,
  subtitle = emptyStateMessage.subtitle,
  isError = false,
  renderActionButton,
}: EmptyStateProps) {
  const { newTheme } = useZelkTheme();
  return (
    <Card shadowMode="xSmallBottom">
      <View style={styles.watermark} aria-hidden>
        <LyftLogo size={70} color={newTheme.color['element/foreground/content/on-surface']} opacity={0.1} />
      </View>
      <Box gap="between-lg">
        <EmptyStateContent title={title} subtitle={subtitle} isError={isError} />
        <View style={styles.action}>{renderActionButton?.()}</View>
      </Box>
    </Card>
  );
}

export function ErrorState({ onRefresh }: { onRefresh?: () => unknown }) {
  function refresh() {
    accountStatusEvents.click(ClickEventName.RefreshButtonPressed);
    onRefresh?.();
  }
  return (
    <EmptyState isError renderActionButton={onRefresh && (() => <RetryButton size="medium" onRetry={refresh} />)} />
  );
}

/** Signing in leads back to this category. */
export function SignInState() {
  const { navigateTo } = useZelkNavigation();
  const { isAuthenticated } = useAuth();
  const isLoyaltyMember = useSelector(isLoyaltyMemberSelector);

  function signIn() {
    accountStatusEvents.click(ClickEventName.SignInButtonPressed, { isAuthenticated, isLoyaltyMember });
    if (!isAuthenticated) {
      const successParams = { screenName: 'NeighborhoodHome', params: { category: TabIds.RIDE_SHARE } } as const;
      navigateTo('LoginPrompt', { successParams });
    } else if (!isLoyaltyMember) {
      navigateTo('IncompleteAccount');
    }
  }
  return (
    <EmptyState
      {...signInMessage}
      renderActionButton={() => <Button content="Sign in" size="medium" color="context" onPress={signIn} />}
    />
  );
}

export const LyftAccountStatusLoader = () => (
  <Card shadowMode="xSmallBottom">
    <LoadingState label="Loading your Lyft account">
      <Box gap="between-sm">
        <Skeleton width={80} height={16} />
        <Skeleton width={120} height={14} />
      </Box>
      <Skeleton width={80} height={40} />
    </LoadingState>
  </Card>
);

const styles = StyleSheet.create({
  watermark: { position: 'absolute', right: 12, bottom: 8 },
  action: { flexDirection: 'row' },
});
