import { rowStyles } from '@app/shared/offers/ScrollRow';
import type { ZelkCategory } from '@core/features/placements/types';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SearchCount } from '@kit/screen/SearchCount';

const LABELS: Partial<Record<ZelkCategory, string>> = {
  RIDESHARE: 'Rides',
  TRANSPORTATION: 'Parking',
  ZELK_ECOSYSTEM: 'Zelk',
};

const labelOf = (category: ZelkCategory) => LABELS[category] ?? category.charAt(0) + category.slice(1).toLowerCase();

interface Props {
  categories: readonly ZelkCategory[];
  selected?: ZelkCategory;
  /** How many offers the selected category has, once they are there. */
  count?: number;
  onSelect: (category?: ZelkCategory) => void;
}

export default function PlacementFilterBar({ categories, selected, count, onSelect }: Props) {
  return (
    <>
      <HorizontalScroller
        style={[rowStyles.bleed, { marginTop: 8 }]}
        contentContainerStyle={[rowStyles.content, { gap: 8 }]}
      >
        {[undefined, ...categories].map((category) => (
          <ChipFilter
            key={category ?? 'all'}
            content={category ? labelOf(category) : 'All'}
            isSelected={category === selected}
            onPress={() => onSelect(category)}
          />
        ))}
      </HorizontalScroller>
      <SearchCount search={selected ?? ''} count={count} />
    </>
  );
}
