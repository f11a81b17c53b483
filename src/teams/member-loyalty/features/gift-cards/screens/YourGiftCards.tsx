import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { QueryView } from '@kit/screen/QueryView';
import { Caret } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { GiftCardImage } from '../parts/frames';
import { OwnedGiftCardTabBar } from '../parts/OwnedGiftCardTabBar';
import { getRedeemedCardInfo, isGiftOpened } from '../rules';
import { EMPTY_LIST_TEXTS } from '../texts';
import type { GiftCardRecord } from '../types';
import { useGiftCardsByStatus } from '../use-gift-cards';

const CARET_WIDTH = 34;

function CardRow({ card }: { card: GiftCardRecord }) {
  const { navigateTo } = useZelkNavigation();
  const { brandFaceplateUrl, brandName, giftCardText, cardId, isSent } = getRedeemedCardInfo({ card });
  const isOpened = isSent ? isGiftOpened(card) : undefined;
  return (
    <PressTarget role="button" onPress={() => navigateTo('OwnedGiftCard', { cardId })} style={styles.row}>
      <View style={card.status === 'SPENT' && styles.spent}>
        <GiftCardImage url={brandFaceplateUrl} width={112} height={71} borderRadius={10} />
      </View>
      <View style={[styles.words, { minWidth: useWordsWidth(CARET_WIDTH) }]}>
        <View style={styles.texts}>
          <Strong.Xs>{brandName}</Strong.Xs>
          <Secondary.Sm>{giftCardText}</Secondary.Sm>
          {isOpened !== undefined && (
            <Secondary.Xs>{isOpened ? 'Opened by your friend' : 'Not opened yet'}</Secondary.Xs>
          )}
        </View>
        <Caret />
      </View>
    </PressTarget>
  );
}

export default function YourGiftCards({ route }: ScreenProps<'YourGiftCards'>) {
  const { navigateTo } = useZelkNavigation();
  const { giftCards, selectedStatus, onSelect, isLoading, isError, error, refetch } = useGiftCardsByStatus(
    route.params?.initialTab,
  );
  const isPending = isLoading && giftCards.length === 0;
  return (
    <PageFrame title="Your gift cards" testID="your-gift-cards">
      <Box pb="padding-lg" style={pageColumn}>
        <OwnedGiftCardTabBar selectedId={selectedStatus.id} onSelect={onSelect} />
      </Box>
      <SearchCount search={selectedStatus.id} count={isPending || isError ? undefined : giftCards.length} />
      <PageList
        key={selectedStatus.id}
        data={giftCards}
        keyExtractor={({ cardId }) => cardId}
        onRefresh={refetch}
        renderItem={({ item }) => <CardRow card={item} />}
        ListEmptyComponent={
          <QueryView
            query={{
              currentData: isPending || isError ? undefined : giftCards,
              isError,
              error,
              isFetching: isLoading,
              refetch,
            }}
            errorTitle="We couldn’t load your gift cards"
            empty={
              <EmptyState
                icon="gift-cards-regular"
                {...EMPTY_LIST_TEXTS[selectedStatus.name]}
                action={{ label: 'Browse gift cards', onPress: () => navigateTo('GiftCardHome') }}
              />
            }
          />
        }
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, paddingVertical: 12, borderRadius: 10 },
  words: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1 },
  spent: { opacity: 0.5 },
});
