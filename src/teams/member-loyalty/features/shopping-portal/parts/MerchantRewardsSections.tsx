import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LoadingState } from '@kit/screen/loading';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';
import { rewardsSections } from '../texts';
import type { MerchantRewardItem } from '../types';
import type { useLazyMerchantRewardsSections } from '../use-merchant-rewards-sections';
import { RakutenErrorMessage } from './RakutenMessages';
import { StoreCardItem, StoreCardLoader } from './store-cards';

const MOBILE_LOGO_CARD_WIDTH = 140;

interface Props {
  sections: ReturnType<typeof useLazyMerchantRewardsSections>;
  onPress: (item: MerchantRewardItem) => void;
}

/** Stores to browse. A section that never loaded or has nothing is left out. */
export function MerchantRewardsSections({ sections: { knownData, isLoading, allError }, onPress }: Props) {
  const width = useCardWidth(MOBILE_LOGO_CARD_WIDTH);
  if (allError && !knownData?.some(Boolean)) return <RakutenErrorMessage />;
  return (
    <Box gap="between-2xl">
      {rewardsSections.map(({ title }, index) => {
        const items = knownData?.[index];
        const isPending = !items && (isLoading || !knownData);
        if (!isPending && !items?.length) return null;
        return (
          <Box key={title} gap="between-sm">
            <SectionHeading title={title} />
            {items ? (
              <HorizontalScroller style={styles.scroller} contentContainerStyle={styles.row}>
                {items.map((item) => (
                  <View key={item.rewardId} style={{ width }}>
                    <StoreCardItem item={item} onPress={onPress} />
                  </View>
                ))}
              </HorizontalScroller>
            ) : (
              <LoadingState label={`Loading ${title}`}>
                <View style={styles.loading}>
                  {[0, 1, 2].map((card) => (
                    <View key={card} style={{ width }}>
                      <StoreCardLoader />
                    </View>
                  ))}
                </View>
              </LoadingState>
            )}
          </Box>
        );
      })}
    </Box>
  );
}

const styles = StyleSheet.create({
  scroller: { marginHorizontal: -20 },
  /** Leaves room for the cards' shadows. */
  row: { gap: 12, paddingHorizontal: 20, paddingVertical: 6 },
  loading: { flexDirection: 'row', gap: 12, overflow: 'hidden', paddingVertical: 6 },
});
