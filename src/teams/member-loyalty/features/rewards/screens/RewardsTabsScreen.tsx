import { UpdateAppToast } from '@app/teams/platform/features/updates/UpdateAppToast';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { PageFrame } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { CreditsTab } from '../parts/CreditsTab';
import { PointsTab } from '../parts/PointsTab';
import { RewardTabBar } from '../parts/RewardTabBar';
import { StatusTab } from '../parts/StatusTab';
import { createRewardsScroll, RewardsScrollContext } from '../scroll';
import { RewardsTabRouteKey, TAB_CONFIG } from '../tabs';

const EXPAND_MS = 250;

/** The member's points, credits and status, one page each. */
export default function RewardsTabsScreen({ route }: ScreenProps<'RewardsTabs'>) {
  const { navigation } = useZelkNavigation();
  const isMotionReduced = useReducedMotion();
  const [scroll] = useState(createRewardsScroll);
  const activeTab =
    TAB_CONFIG.find((tab) => tab.routeName === route.params?.tab)?.routeName ?? RewardsTabRouteKey.Points;

  // A new body starts at its top, so the header expands with it.
  useEffect(() => {
    const duration = isMotionReduced ? 0 : EXPAND_MS;
    Animated.timing(scroll.scrollY, { toValue: 0, duration, useNativeDriver: false }).start();
  }, [activeTab, scroll, isMotionReduced]);

  function select(tab: RewardsTabRouteKey) {
    if (tab === activeTab) scroll.scrollRefs.current.get(tab)?.scrollTo({ y: 0, animated: !isMotionReduced });
    else navigation.setParams({ tab });
  }

  return (
    <RewardsScrollContext value={scroll}>
      <PageFrame title="Rewards" testID="rewards">
        <UpdateAppToast />
        <Box flex={1} overflow="hidden">
          <RewardTabBar activeTab={activeTab} onSelect={select} />
          {activeTab === RewardsTabRouteKey.Points && (
            <PointsTab onViewStatus={() => select(RewardsTabRouteKey.Status)} />
          )}
          {activeTab === RewardsTabRouteKey.Credits && <CreditsTab />}
          {activeTab === RewardsTabRouteKey.Status && <StatusTab />}
        </Box>
      </PageFrame>
    </RewardsScrollContext>
  );
}
