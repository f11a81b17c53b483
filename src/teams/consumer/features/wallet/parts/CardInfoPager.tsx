import { InSightContext } from '@app/teams/platform/features/submission/in-sight';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { CarouselItem } from '../carousel';

interface Props {
  items: readonly CarouselItem[];
  activeIndex: number;
  renderInfo: (item: CarouselItem, isActive: boolean) => ReactNode;
}

/** What belongs to the card in sight. A panel that was shown once stays as the member left it. */
export function CardInfoPager({ items, activeIndex, renderInfo }: Props) {
  const [mounted, setMounted] = useState<ReadonlySet<number>>(new Set([activeIndex]));
  if (!mounted.has(activeIndex)) setMounted(new Set([...mounted, activeIndex]));

  return (
    <View>
      {items.map((item, index) => {
        if (!mounted.has(index)) return null;
        const isActive = index === activeIndex;
        return (
          <View
            key={`card-info-${index}-${item.uuid || 'default'}`}
            aria-hidden={!isActive || undefined}
            pointerEvents={isActive ? 'auto' : 'none'}
            style={isActive ? styles.active : [styles.behind, unreachable]}
          >
            <InSightContext value={isActive}>{renderInfo(item, isActive)}</InSightContext>
          </View>
        );
      })}
    </View>
  );
}

/** In browsers the Tab key would still find what only can't be seen. */
const unreachable = { visibility: 'hidden' } as ViewStyle;

const styles = StyleSheet.create({
  active: { opacity: 1, zIndex: 1 },
  /** Clipped, or a longer panel would stretch the page, and leave nothing in sight of a member who had scrolled down. */
  behind: { ...StyleSheet.absoluteFill, overflow: 'hidden', opacity: 0, zIndex: 0 },
});
