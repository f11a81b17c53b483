import { type CategorySheetListItem, displayKeyOf } from '@core/features/categories/list-items';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { usePageEndPadding } from '@kit/screen/Page';
import { useReturnToFilters } from '@kit/screen/use-return-to-filters';
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, useState } from 'react';
import { type CategoryListOptions, useCategorySheetFlatList } from './use-category-list';

const itemTypeOf = (item: CategorySheetListItem) => (item.type === 'content' ? item.key : item.type);

/** A category as the props of a `PageList`. Call it inside the page's frame. */
export function useCategoryPage(options: Pick<CategoryListOptions, 'categoryToken' | 'clearScope' | 'config'>) {
  const ref = useRef<FlashListRef<CategorySheetListItem>>(null);
  const [anchor, setAnchor] = useState<string>();
  const paddingBottom = usePageEndPadding();
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const { listing, filterKey, ...list } = useCategorySheetFlatList({
    ...options,
    locationCoordinates: effectiveLocationCoordinates,
    isPlaceAwaited: useBriefWait(isLocating),
    skipHeader: true,
    background: 'element/background/section',
    scrollToSection: setAnchor,
  });

  const anchorIndex = anchor ? list.data.findIndex((item) => displayKeyOf(item) === anchor) : -1;
  useEffect(() => {
    if (anchorIndex < 0) return;
    void ref.current?.scrollToIndex({ index: anchorIndex, animated: true });
    setAnchor(undefined);
  }, [anchorIndex]);

  const onViewableItemsChanged = useReturnToFilters(ref, filterKey, list.stickyHeaderIndices[0]);

  return {
    listing,
    list: {
      ...list,
      ref,
      onViewableItemsChanged,
      getItemType: itemTypeOf,
      ItemSeparatorComponent: null,
      contentContainerStyle: { paddingBottom },
    },
  };
}
