import { ChipBase } from '@kit/controls/chips/ChipBase';
import { useMouseDrag } from '@kit/layout/mouse-scrolling';
import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import type { GiftCardCategory } from '../content';

interface Props {
  categories: GiftCardCategory[];
  selectedCategory?: GiftCardCategory;
  /** Brought to the middle of the row once it is laid out. */
  preselectedCategory?: GiftCardCategory;
  onPress: (category: GiftCardCategory) => void;
}

/** Where the row must scroll to, as soon as the widths of every chip up to the wanted one are known. */
export function getCenteredOffset(widths: (number | undefined)[], index: number, viewport: number, gap: number) {
  const known = widths.slice(0, index + 1).filter((width) => width !== undefined);
  const own = known.at(-1);
  if (index < 0 || viewport === 0 || own === undefined || known.length <= index) return undefined;
  const start = known.slice(0, -1).reduce((sum, width) => sum + width + gap, 0);
  return Math.max(0, start + own / 2 - viewport / 2);
}

export function GiftCardCategoryChips({ categories, selectedCategory, preselectedCategory, onPress }: Props) {
  const scroller = useRef<ScrollViewInstance>(null);
  const layout = useRef({ viewport: 0, widths: new Map<string, number>(), hasScrolled: false });
  useMouseDrag(scroller);

  function centerPreselected() {
    const { viewport, widths, hasScrolled } = layout.current;
    if (hasScrolled || !preselectedCategory) return;
    const index = categories.findIndex(({ id }) => id === preselectedCategory.id);
    const known = categories.map(({ id }) => widths.get(id));
    const x = getCenteredOffset(known, index, viewport, GAP);
    if (x === undefined) return;
    layout.current.hasScrolled = true;
    scroller.current?.scrollTo({ x, animated: false });
  }

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      ref={scroller}
      horizontal
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      style={styles.scroller}
      contentContainerStyle={styles.row}
      onLayout={({ nativeEvent }) => {
        layout.current.viewport = nativeEvent.layout.width - 2 * SIDE;
        centerPreselected();
      }}
    >
      {categories.map((category) => (
        <View
          key={category.id}
          onLayout={({ nativeEvent }) => {
            layout.current.widths.set(category.id, nativeEvent.layout.width);
            centerPreselected();
          }}
        >
          <ChipBase
            treatment="outline"
            content={category.name}
            leadingIcon={category.icon?.name ? { token: category.icon.name, show: true } : undefined}
            isSelected={category.id === selectedCategory?.id}
            onPress={() => onPress(category)}
          />
        </View>
      ))}
    </ScrollView>
  );
}

const GAP = 8;
const SIDE = 20;

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, marginHorizontal: -SIDE },
  row: { gap: GAP, paddingHorizontal: SIDE, paddingVertical: 4 },
});
