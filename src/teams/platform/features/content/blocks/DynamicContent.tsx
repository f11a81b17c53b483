import { CoreImage } from '@kit/images/CoreImage';
import { Card } from '@kit/surfaces/cards/Card';
import { HeadingCompact, Paragraph } from '@kit/typography/CoreTypography';
import { FlatList, StyleSheet, View } from 'react-native';
import { useGetCollectionsQuery } from '../requests';
import type { CollectionRecord } from '../types';

/** Every collection takes the same height, so the list knows where each lies without measuring it. */
const ITEM_LENGTH = 424;

/** Collections of homes for a place. They are tall, so they are drawn one at a time. */
export function DynamicContent({ location }: { location: unknown }) {
  // The last place's collections must not stand under the next one's name.
  const { currentData } = useGetCollectionsQuery({ location });
  if (!currentData?.collections?.length) return null;
  return (
    <FlatList
      data={currentData.collections}
      keyExtractor={({ id }, index) => id || String(index)}
      renderItem={({ item }) => <DynamicContentBlock data={item} />}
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

export function DynamicContentBlock({ data }: { data: CollectionRecord }) {
  return (
    <View style={styles.item}>
      <Card behavior="fill-vertical" layout="dense" shadowMode="none">
        {data.imageUrl && <CoreImage source={{ uri: data.imageUrl }} style={styles.picture} />}
        <View style={styles.texts}>
          {data.title && <HeadingCompact.Medium>{data.title}</HeadingCompact.Medium>}
          {data.description && (
            <Paragraph.Small tertiary numberOfLines={3}>
              {data.description}
            </Paragraph.Small>
          )}
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 24 },
  // The gap between two items is part of an item's length.
  item: { height: ITEM_LENGTH - 24, paddingHorizontal: 16 },
  picture: { flex: 1, borderRadius: 12 },
  texts: { gap: 4 },
});
