import { useGetCollectionsQuery } from '@app/teams/platform/features/content/requests';
import { LAYOUT } from '@kit/tokens/sizes';
import { FlatList, StyleSheet, View } from 'react-native';
import { DynamicContentBlock } from './DynamicContentBlock';
import { useCardWidths } from './HomesCarousel';

const GAP = 24;
/** The collection's title and description, and the lines under a home's photo. */
const TEXT_HEIGHT = 140;
const MARGIN = LAYOUT.body['margin-standard'];

/** Collections of homes for a place. They are tall, so they are drawn one at a time. */
export function DynamicContent({ location }: { location: unknown }) {
  // The last place's collections must not stand under the next one's name.
  const { currentData } = useGetCollectionsQuery({ location });
  const { wideWidth } = useCardWidths();
  if (!currentData?.collections?.length) return null;
  // Every collection takes the same height, so the list knows where each lies without measuring it.
  const minHeight = wideWidth / 1.5 + TEXT_HEIGHT;
  const length = minHeight + GAP;
  return (
    <FlatList
      keyboardShouldPersistTaps="handled"
      data={currentData.collections}
      keyExtractor={({ id }, index) => id || String(index)}
      renderItem={({ item }) => (
        <View style={[styles.item, { minHeight }]}>
          <DynamicContentBlock data={item} />
        </View>
      )}
      // The page around it scrolls.
      scrollEnabled={false}
      style={styles.bleed}
      contentContainerStyle={styles.list}
      initialNumToRender={1}
      maxToRenderPerBatch={1}
      windowSize={1}
      removeClippedSubviews
      updateCellsBatchingPeriod={200}
      getItemLayout={(_, index) => ({ length, offset: length * index, index })}
    />
  );
}

const styles = StyleSheet.create({
  // Rows of homes scroll to the screen's edges, and a list clips what reaches out of it.
  bleed: { flexGrow: 0, marginHorizontal: -MARGIN },
  list: { gap: GAP },
  item: { paddingHorizontal: MARGIN },
});
