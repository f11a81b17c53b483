import { buildNeighborhoodCategories } from '@core/features/categories/tokens';
import { selectSelectedMerchantType, setActiveCategoryToken, setSelectedMerchantType } from '@core/features/map/state';
import type { MerchantCategory } from '@core/features/merchants/types';
import { merchantCategoryToCategoryToken } from '@core/features/placements/category-display/tokens';
import { useAppDispatch } from '@core/features/store/hooks';
import { useMarketplaceRedesignEnabled } from '@core/services/content/navigation-tabs';
import { ownValue } from '@core/services/utilities/own-value';
import { ChipBase } from '@kit/controls/chips/ChipBase';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LAYOUT } from '@kit/tokens/sizes';
import { afterNextPaint } from '@platform/frames';
import { triggerHaptic } from '@platform/haptics';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { MAP_CATEGORY_BY_ID } from '../rules';

export const CHIP_ROW_HEIGHT = 52;

/** A chip narrows the map to its category. Categories without places on the map, such as rides, open instead. */
export function CategorySelectorBottom({ onOpenCategory }: { onOpenCategory: (id: string) => void }) {
  const dispatch = useAppDispatch();
  const stored = useSelector(selectSelectedMerchantType);
  // Shown before the store, the map and the list have caught up.
  const [pressed, setPressed] = useState<MerchantCategory | null>();
  const selected = pressed === undefined ? stored : pressed;

  function press(category: MerchantCategory) {
    triggerHaptic('impactHeavy');
    const selection = category === selected ? null : category;
    setPressed(selection);
    afterNextPaint(() => {
      dispatch(setActiveCategoryToken(merchantCategoryToCategoryToken(selection)));
      dispatch(setSelectedMerchantType(selection));
      setPressed(undefined);
    });
  }

  return (
    <HorizontalScroller role="group" aria-label="Categories" contentContainerStyle={styles.chips}>
      {buildNeighborhoodCategories(useMarketplaceRedesignEnabled()).map(({ id, label, icon }) => {
        const category = ownValue(MAP_CATEGORY_BY_ID, id);
        const token = icon.replace(/-fill$/, category === selected ? '-fill' : '-regular') as IconToken;
        return category ? (
          <ChipSelect
            key={id}
            content={label}
            leadingIcon={token}
            isSelected={category === selected}
            onPress={() => press(category)}
          />
        ) : (
          <ChipBase key={id} content={label} leadingIcon={{ token, show: true }} onPress={() => onOpenCategory(id)} />
        );
      })}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  chips: { gap: 8, paddingTop: 4, paddingBottom: 12, paddingHorizontal: LAYOUT.body['margin-standard'] },
});
