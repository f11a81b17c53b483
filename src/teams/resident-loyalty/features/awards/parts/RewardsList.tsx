import { isIOS } from '@core/services/config/platform-facts';
import { toTitleCase } from '@core/services/text/words';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { type ComponentRef, useRef, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { ScrollViewRef } from '../../lease/parts/layout';
import { LeaseInfoBox } from '../../lease-callout/parts/elements';
import type { Reward } from './bundles';

export const UnlockStatusCard = ({ status }: { status: string }) => (
  <LeaseInfoBox icon="star-regular" message={`This reward unlocks ${toTitleCase(status.toLowerCase())} status.`} />
);

export const RewardsListOption = ({ icon, title }: Pick<Reward, 'icon' | 'title'>) => (
  <Box flexDirection="row" alignItems="center" gap="between-md" flexGrow={1} flexShrink={1}>
    <Icon token={icon} size="content-sm" />
    <Box flex={1}>
      <Strong.Xs weight="standard">{title}</Strong.Xs>
    </Box>
  </Box>
);

interface ListProps {
  selectedBundleRewards: Reward[];
  isZelkPreferred?: boolean;
  unlockedZelkTier?: string;
}

export const RewardsList = ({ selectedBundleRewards, isZelkPreferred, unlockedZelkTier }: ListProps) => (
  <Animated.View entering={isIOS ? FadeInDown.delay(400).duration(300) : undefined} style={styles.list}>
    {isZelkPreferred && unlockedZelkTier && <UnlockStatusCard status={unlockedZelkTier} />}
    {selectedBundleRewards
      .map((reward, index) => ({ ...reward, id: `${reward.title}-${index}` }))
      .map(({ id, icon, title }) => (
        <RewardsListOption key={id} icon={icon} title={title} />
      ))}
  </Animated.View>
);

function RewardAccordionItem({ icon, title, description, onOpen }: Reward & { onOpen?: () => void }) {
  const [isOpen, setIsOpen] = useState(false);
  const rotation = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isOpen ? '180deg' : '0deg', { duration: 300 }) }],
  }));
  function toggle() {
    LayoutAnimation.configureNext({
      duration: 200,
      create: { type: 'easeInEaseOut', property: 'opacity' },
      update: { type: 'easeInEaseOut' },
    });
    setIsOpen(!isOpen);
    if (!isOpen) onOpen?.();
  }
  return (
    <View>
      <PressTarget role="button" aria-expanded={isOpen} onPress={toggle} style={styles.toggle}>
        <RewardsListOption icon={icon} title={title} />
        <Animated.View style={rotation}>
          <Icon token="caret-down-regular" size="content-xs" />
        </Animated.View>
      </PressTarget>
      {isOpen && <Secondary.Sm>{description}</Secondary.Sm>}
    </View>
  );
}

/** Scrolls itself into view once it has opened. */
export function ScrollingRewardAccordionItem({ scrollViewRef, ...reward }: Reward & { scrollViewRef?: ScrollViewRef }) {
  const row = useRef<ComponentRef<typeof View>>(null);
  function reveal() {
    const scrollTo = (y: number) => scrollViewRef?.current?.scrollTo({ y, animated: true });
    const content = scrollViewRef?.current?.getInnerViewRef();
    if (!row.current || !content) return scrollTo(0);
    row.current.measureLayout(
      content,
      (_, y) => scrollTo(y - 20),
      () => scrollTo(0),
    );
  }
  return (
    <View ref={row}>
      <RewardAccordionItem {...reward} onOpen={scrollViewRef && (() => setTimeout(reveal, 250))} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 8 },
  toggle: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
});
