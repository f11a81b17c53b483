import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { untilLoaded, whenIdle } from '@core/services/navigation/lazy-screen';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { lazy, type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ProfileButton } from './ProfileButton';
import { useOpenProfileMenu } from './ProfileMenu';
import { useOpenConciergeOrLogin } from './use-open-concierge-or-login';

const UnreadDot = lazy(
  untilLoaded(whenIdle(() => import('@app/teams/platform/features/concierge-host/ConciergeUnreadDot'))),
);

/** What every home tab has at the right of its head: the concierge, and the member's own menu. */
export function HeaderActions({ children }: { children?: ReactNode }) {
  const openConcierge = useOpenConciergeOrLogin();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  return (
    <View style={styles.actions}>
      {children}
      <View>
        <ButtonIcon icon="sparkle-regular" color="secondary" aria-label="Concierge" onPress={openConcierge} />
        <Suspense fallback={null}>{isAuthenticated && <UnreadDot />}</Suspense>
      </View>
      <ProfileButton onPress={useOpenProfileMenu()} />
    </View>
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
