import { useGetCollectionsQuery } from '@app/teams/platform/features/content/requests';
import { LAYOUT } from '@kit/tokens/sizes';
import { FlatList, StyleSheet, View } from 'react-native';
import { DynamicContentBlock } from './DynamicContentBlock';

/** Every collection takes the same height, so the list knows where each lies without measuring it. */
const ITEM_LENGTH = 424;
const MARGIN = LAYOUT.body['margin-standard'];

/** Collections of homes for a place. They are tall, so they are drawn one at a time. */
export function DynamicContent({ location }: { location: unknown }) {
  // The last place's collections must not stand under the next one's name.
  const { currentData } = useGetCollectionsQuery({ location });
  if (!currentData?.collections?.length) return null;
  return (
    <FlatList
      data={currentData.collections}
      keyExtractor={({ id }, index) => id || String(index)}
      renderItem={({ item }) => (
        <View style={styles.item}>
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
      getItemLayout={(_, index) => ({ length: ITEM_LENGTH, offset: ITEM_LENGTH * index, index })}
    />
  );
}

const styles = StyleSheet.create({
  // Rows of homes scroll to the screen's edges, and a list clips what reaches out of it.
  bleed: { flexGrow: 0, marginHorizontal: -MARGIN },
  list: { gap: 24 },
  // The gap between two items is part of an item's length.
  item: { minHeight: ITEM_LENGTH - 24, paddingHorizontal: MARGIN },
});
