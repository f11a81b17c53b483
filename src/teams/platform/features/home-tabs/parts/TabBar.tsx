import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { SETTLE_SPRING } from '@kit/motion/animation-curves';
import { afterNextPaint } from '@platform/frames';
import { triggerHaptic } from '@platform/haptics';
import { useEffect, useRef, useState } from 'react';
import { useAnimatedReaction, useSharedValue, withSpring } from 'react-native-reanimated';
import { secureTokenStore } from '../../session/secure-token-store';
import { scrollShrinkIntent, setNavShrunk } from '../scroll-shrink';
import { useSheetControl } from '../sheet-control';
import type { TabBarProps } from '../TabNavigator';
import { AUTH_GATED_TABS, HOME_TABS } from '../tabs';
import { useHomeTabs } from '../use-home-tabs';
import { useTabPressTracking } from '../use-tab-press-tracking';
import { ChromeTabBar } from './ChromeTabBar';

const placeOf = (route: string | undefined) => HOME_TABS.findIndex((tab) => tab.route === route);

const hasTokens = () => Boolean(secureTokenStore.getIdToken() && secureTokenStore.getAccessToken());

/** The bar makes room while the member reads on, and is back when they come back. */
function useShrinkWhileScrolling() {
  const { tabBarScrollY, tabBarScrollMaxY } = useSheetControl();
  const shrink = useSharedValue({ lastY: 0, acc: 0 });
  useAnimatedReaction(
    () => tabBarScrollY.get(),
    (offset) => {
      const { state, intent } = scrollShrinkIntent(shrink.get(), offset, tabBarScrollMaxY.get());
      shrink.set(state);
      if (intent) setNavShrunk(intent === 'shrink');
    },
  );
}

export function TabBar({ state, navigation }: TabBarProps) {
  const { navigateTo } = useZelkNavigation();
  const { onPressNavigationTab } = useHomeTabs();
  const { beginPress, isPressStillLatest, markPress } = useTabPressTracking();
  const focused = state.routes[state.index]?.name;
  const [pressed, setPressed] = useState<string>();
  const selectedPlace = useSharedValue(placeOf(focused));
  const latestPress = useRef<string | undefined>(undefined);
  useShrinkWhileScrolling();

  // Also when a link or the back button changed the tab.
  useEffect(() => {
    setPressed(undefined);
    selectedPlace.set(withSpring(placeOf(focused), SETTLE_SPRING));
  }, [focused, selectedPlace]);

  function press(route: string) {
    triggerHaptic('impactLight');
    if (AUTH_GATED_TABS.has(route) && !hasTokens()) {
      navigateTo('LoginPrompt', { successParams: { screenName: route } });
      return;
    }
    const index = state.routes.findIndex(({ name }) => name === route);
    if (index === -1) return;
    const current = state.routes[state.index];
    // Also back from a tab that was pressed a moment ago and is not open yet.
    selectedPlace.set(withSpring(placeOf(route), SETTLE_SPRING));
    if (current?.name === route) {
      setPressed(undefined);
      navigation.emit({ type: 'tabPress', target: current.key, canPreventDefault: true });
    } else setPressed(route);
    latestPress.current = route;
    const token = beginPress();
    afterNextPaint(() => {
      if (!isPressStillLatest(token) || !latestPress.current) return;
      markPress(latestPress.current, token);
      navigation.navigate(latestPress.current);
      requestAnimationFrame(() => {
        if (isPressStillLatest(token)) onPressNavigationTab();
      });
    });
  }

  return <ChromeTabBar selectedRoute={pressed ?? focused} selectedPlace={selectedPlace} onPress={press} />;
}
