import { useShrinkWhileScrolling } from '@app/shared/tabs/bar-motion';
import { useSheetControl } from '@app/shared/tabs/sheet-control';
import { AUTH_GATED_TABS, TABS_WITH_SELECTION } from '@app/shared/tabs/tabs';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { afterNextPaint } from '@platform/frames';
import { triggerHaptic } from '@platform/haptics';
import { useEffect, useRef, useState } from 'react';
import { secureTokenStore } from '../../session/secure-token-store';
import type { TabBarProps } from '../TabNavigator';
import { useHomeTabs } from '../use-home-tabs';
import { useTabPressTracking } from '../use-tab-press-tracking';
import { ChromeTabBar } from './ChromeTabBar';

const hasTokens = () => Boolean(secureTokenStore.getIdToken() && secureTokenStore.getAccessToken());

export function TabBar({ state, navigation }: TabBarProps) {
  const { navigateTo } = useZelkNavigation();
  const { onPressNavigationTab } = useHomeTabs();
  const { beginPress, isPressStillLatest, markPress } = useTabPressTracking();
  const focused = state.routes[state.index]?.name;
  const [pressed, setPressed] = useState<string>();
  const latestPress = useRef<string | undefined>(undefined);
  const { tabBarScrollY, tabBarScrollMaxY } = useSheetControl();
  useShrinkWhileScrolling(tabBarScrollY, tabBarScrollMaxY);

  // Also when a link or the back button changed the tab.
  useEffect(() => setPressed(undefined), [focused]);

  function press(route: string) {
    triggerHaptic('impactLight');
    if (AUTH_GATED_TABS.has(route) && !hasTokens()) {
      navigateTo('LoginPrompt', { successParams: { screenName: route } });
      return;
    }
    const index = state.routes.findIndex(({ name }) => name === route);
    if (index === -1) return;
    const current = state.routes[state.index];
    if (current?.name === route) {
      // Also back from a tab that was pressed a moment ago and is not open yet.
      setPressed(undefined);
      navigation.emit({ type: 'tabPress', target: current.key, canPreventDefault: true });
    } else setPressed(route);
    latestPress.current = route;
    const token = beginPress();
    afterNextPaint(() => {
      if (!isPressStillLatest(token) || !latestPress.current) return;
      markPress(latestPress.current, token);
      navigation.navigate(latestPress.current, undefined, { merge: TABS_WITH_SELECTION.has(latestPress.current) });
      requestAnimationFrame(() => {
        if (isPressStillLatest(token)) onPressNavigationTab();
      });
    });
  }

  return <ChromeTabBar selectedRoute={pressed ?? focused} onPress={press} />;
}
