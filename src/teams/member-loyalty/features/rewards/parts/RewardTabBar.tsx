import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { pageColumn } from '@kit/screen/page-layout';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body } from '@kit/typography/families';
import { use } from 'react';
import { Animated, View } from 'react-native';
import { COLLAPSE_THRESHOLD, RewardsScrollContext } from '../scroll';
import { RewardsTabRouteKey, type TabBarItem, UNKNOWN_VALUE, useRewardTabBarData } from '../tabs';

/** Three values share one line, so they can't grow as far as other text. */
const MAX_TEXT_SCALE = 1.3;

/** Goes from `from` to `to` over the first `distance` points of scrolling. */
const useScrollRange = (distance: number, from: number, to: number) =>
  use(RewardsScrollContext).scrollY.interpolate({
    inputRange: [0, distance],
    outputRange: [from, to],
    extrapolate: 'clamp',
  });

interface Props {
  activeTab: RewardsTabRouteKey;
  onSelect: (tab: RewardsTabRouteKey) => void;
}

/** The bar overlaps the top of the body and slides up with it until its icons are gone, so scrolling causes no layout. */
export function RewardTabBar({ activeTab, onSelect }: Props) {
  const styles = useThemedStyles(rewardsStyles);
  const { tabBarConfig, isLoading } = useRewardTabBarData();
  // The items count a missing record as 0 points and the first tier, which must not be read as the member's own.
  const { loadingLoyaltyUser, hasLoyaltyUserBasicError, loyaltyUser } = useLoyaltyUser();
  const isRecordMissing = hasLoyaltyUserBasicError && !loyaltyUser;
  const translateY = useScrollRange(COLLAPSE_THRESHOLD, 0, -COLLAPSE_THRESHOLD);
  return (
    <Animated.View style={[styles.bar, { transform: [{ translateY }] }]}>
      <View role="tablist" aria-label="Rewards" style={[pageColumn, styles.tabs]}>
        {tabBarConfig.map((item) => {
          const isCredits = item.routeName === RewardsTabRouteKey.Credits;
          return (
            <Tab
              key={item.routeName}
              item={isRecordMissing && !isCredits ? { ...item, value: UNKNOWN_VALUE } : item}
              isActive={item.routeName === activeTab}
              isLoading={isCredits ? isLoading : loadingLoyaltyUser}
              onPress={() => onSelect(item.routeName)}
            />
          );
        })}
      </View>
    </Animated.View>
  );
}

interface TabProps {
  item: TabBarItem;
  isActive: boolean;
  isLoading: boolean;
  onPress: () => void;
}

function Tab({ item, isActive, isLoading, onPress }: TabProps) {
  const styles = useThemedStyles(rewardsStyles);
  const opacity = useScrollRange(COLLAPSE_THRESHOLD / 2, 1, 0);
  const color = isActive ? undefined : SECONDARY_COLOR;
  return (
    <PressTarget
      role="tab"
      aria-selected={isActive}
      // Starts with the visible text, which is what voice control listens for.
      aria-label={isLoading ? item.accessibilityLabel : `${item.label} ${item.value}, ${item.accessibilityLabel}`}
      onPress={onPress}
      style={styles.tab}
      pressedStyle={styles.pressed}
    >
      <Animated.View style={[styles.iconRow, { opacity }]}>
        <Box
          bg={isActive ? 'action/background/status-container' : 'element/background/container'}
          p="padding-lg"
          radius="radius-max"
        >
          <Icon token={item.icon} color={isActive ? 'visual/accent/accent-primary' : SECONDARY_COLOR} />
        </Box>
      </Animated.View>
      <Body.Xs weight={isActive ? 'emphasis' : 'standard'} color={color} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
        {/* The spaces keep the label and the value separate words in the page's text. */}
        {` ${item.label} `}
      </Body.Xs>
      <View style={styles.value}>
        {isLoading ? (
          <Skeleton width={64} height={18} />
        ) : (
          <Strong.Sm tabular color={color} numberOfLines={1} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
            {item.value}
          </Strong.Sm>
        )}
      </View>
      <View style={[styles.indicator, isActive && styles.activeIndicator]} />
    </PressTarget>
  );
}

const rewardsStyles = createThemedStyleSheet({
  bar: {
    zIndex: 1,
    marginBottom: -COLLAPSE_THRESHOLD,
    backgroundColor: 'theme:element/background/section',
    borderBottomWidth: 1,
    borderBottomColor: 'theme:element/foreground/contour/divider',
  },
  tabs: { flexDirection: 'row' },
  tab: { flex: 1, minWidth: 0, alignItems: 'center', outlineOffset: -2 },
  pressed: { opacity: 0.7 },
  iconRow: { height: COLLAPSE_THRESHOLD, justifyContent: 'center' },
  value: { minHeight: 24, maxWidth: '100%', justifyContent: 'center', overflow: 'hidden' },
  indicator: { width: 32, height: 4, marginTop: 8, borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  activeIndicator: { backgroundColor: 'theme:action/foreground/contour/outline-primary' },
});
