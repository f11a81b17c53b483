import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { untilLoaded, whenIdle } from '@core/services/navigation/lazy-screen';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { lazy, type ReactNode, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ProfileButton } from './ProfileButton';
import { useOpenConciergeOrLogin } from './use-open-concierge-or-login';

const NavigationHeaderModal = lazy(untilLoaded(() => import('./NavigationHeaderModal')));
const UnreadDot = lazy(
  untilLoaded(whenIdle(() => import('@app/teams/platform/features/concierge-host/ConciergeUnreadDot'))),
);

/** What every home tab has at the right of its head: the concierge, and the member's own menu. */
export function HeaderActions({ children }: { children?: ReactNode }) {
  const openConcierge = useOpenConciergeOrLogin();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const [isMenuOpen, setMenuOpen] = useState(false);
  return (
    <View style={styles.actions}>
      {children}
      <View>
        <ButtonIcon icon="sparkle-regular" color="secondary" aria-label="Concierge" onPress={openConcierge} />
        <Suspense fallback={null}>{isAuthenticated && <UnreadDot />}</Suspense>
      </View>
      <ProfileButton onPress={() => setMenuOpen(true)} />
      {isMenuOpen && (
        <Suspense fallback={null}>
          <NavigationHeaderModal onClosed={() => setMenuOpen(false)} />
        </Suspense>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
