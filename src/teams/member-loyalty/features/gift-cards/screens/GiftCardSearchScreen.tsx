/*
 * Lists the gift card brands and narrows them down by category and by what the member types. The
 * service's brands get their categories from the content's sections, pass the category filter,
 * then the text search, and end up as tiles. Until the brands can be shown each of these steps
 * yields undefined, which keeps "not loaded" apart from "nothing found".
 */
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { useWordsWidth } from '@kit/typography/larger-text';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GiftCardTrackingScreens } from '../events';
import { GiftCardCategoryChips } from '../parts/GiftCardCategoryChips';
import { GiftCardRedeemOptionsModal, useGiftCardRedemptionModal } from '../parts/redemption-options';
import { GiftCardGridTile, LoadingGiftCardSections } from '../parts/sections';
import { useGetGiftCardBrandsQuery } from '../requests';
import { addCategories, searchBrands, toBrandItem } from '../rules';
import { useCmsGiftCardData } from '../use-gift-card-content';

/**
 * Both numbers are used in the width calculation and in the styles below, so the tiles keep
 * fitting when one of them changes.
 */
const MARGIN = 20;
const GAP = 12;

export default function GiftCardSearchScreen({ route }: ScreenProps<'GiftCardSearch'>) {
  const { width } = useWindowDimensions();
  const { categories = [], giftCardPage, loading } = useCmsGiftCardData();
  // The categories stand above the brands, and would push them away from under the finger.
  const isWaiting = useBriefWait(loading);
  const query = useGetGiftCardBrandsQuery();
  const modal = useGiftCardRedemptionModal(GiftCardTrackingScreens.SEARCH);
  const [typed, setTyped] = useState('');
  // The route sets the category at the start. From then on it belongs to the member, and a later
  // change of the parameter has no effect here.
  const [categoryId, setCategoryId] = useState(route.params?.category);

  // An identifier that matches no category leaves this undefined, and the filter below then lets
  // every brand through.
  const selected = categories.find(({ identifier }) => identifier === categoryId);
  const preselected = categories.find(({ identifier }) => identifier === route.params?.category);
  // Brands that arrive early are held back until the wait for the categories is over.
  const loaded = isWaiting ? undefined : query.currentData;
  const brands = loaded && addCategories(loaded.brands, giftCardPage?.sections);
  // The choice is remembered by `identifier`, but brands are matched by the category's `id`, so
  // the category has to be looked up first.
  const offered = brands?.filter((brand) => !selected || brand.categories.some(({ id }) => id === selected.id));
  const found = offered && searchBrands(offered, typed).map(toBrandItem);
  // With a window of 390, and a compact limit no smaller than that, the list is 350 wide and a
  // column (350 - 12) / 2 = 169.
  const listWidth = Math.min(width, LAYOUT.maxWidth.compact) - 2 * MARGIN;
  const half = (listWidth - GAP) / 2;
  // Larger text needs wider tiles. Once half the list is too narrow for the words, there is a
  // single column.
  const hasColumns = half >= useWordsWidth();

  // Joins both filters in one string, so a change to either gives the counter and the list a new
  // value.
  const search = `${typed} ${categoryId}`;

  // Clears both filters, since either of them may be why nothing was found.
  function showAll() {
    setTyped('');
    setCategoryId(undefined);
  }

  // Pressing the chosen category again clears it. The empty view gets the query with `found` in
  // place of the raw list, so that a search without matches counts as empty, and with the brief
  // wait counted as fetching, so that this text doesn't show too soon.
  return (
    <PageFrame title="All gift cards" testID="gift-card-search">
      <Box gap="between-md" style={styles.controls}>
        <TextEntrySearch
          label="Search gift cards"
          placeholder="Search gift cards"
          variant="simple"
          size="compact"
          value={typed}
          onChangeText={setTyped}
        />
        <SearchCount search={search} count={found?.length} />
        {categories.length > 0 && (
          <GiftCardCategoryChips
            categories={categories}
            selectedCategory={selected}
            preselectedCategory={preselected}
            onPress={({ identifier }) => setCategoryId(identifier === categoryId ? undefined : identifier)}
          />
        )}
      </Box>
      <PageList
        contentKey={search}
        data={found}
        numColumns={hasColumns ? 2 : 1}
        keyExtractor={({ id }) => id}
        keyboardDismissMode="on-drag"
        ItemSeparatorComponent={null}
        contentContainerStyle={styles.list}
        renderItem={({ item, index }) => (
          <View style={[styles.cell, hasColumns && (index % 2 === 0 ? styles.left : styles.right)]}>
            <GiftCardGridTile brand={item} width={hasColumns ? half : listWidth} onPress={modal.handleOnPress} />
          </View>
        )}
        ListEmptyComponent={
          <QueryView
            query={{ ...query, currentData: found, isFetching: query.isFetching || isWaiting }}
            errorTitle="We couldn’t load the gift cards"
            loading={<LoadingGiftCardSections />}
            empty={
              <EmptyState
                icon="magnifying-glass-regular"
                title="No gift cards found"
                text="Try another brand, or something like “coffee” or “shoes.”"
                action={{ label: 'Show all gift cards', onPress: showAll }}
              />
            }
          />
        }
      />
      <GiftCardRedeemOptionsModal {...modal} />
    </PageFrame>
  );
}

/**
 * Each column gives up half the gap on its inner side, 6 and 6, which makes up the 12 that the
 * width calculation took off.
 */
const styles = StyleSheet.create({
  controls: { ...pageColumn, paddingBottom: 12 },
  list: { paddingHorizontal: MARGIN, paddingBottom: 24 },
  cell: { paddingBottom: 20 },
  left: { paddingRight: GAP / 2 },
  right: { paddingLeft: GAP / 2 },
});
