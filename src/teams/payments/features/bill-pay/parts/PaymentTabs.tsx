import { PressTarget } from '@kit/controls/press/PressTarget';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { Animated, type LayoutRectangle, Platform, StyleSheet, View } from 'react-native';
import type { TabOption } from '../rules';

interface Props {
  options: TabOption[];
  selectedId?: string;
  onSelect: (id: string) => void;
}

/** The line is drawn this wide and scaled to its tab, so that it can move on the UI thread. */
const LINE_WIDTH = 100;

function Underline({ x, width }: LayoutRectangle) {
  const backgroundColor = useZelkTheme().newTheme.color['element/background/inverse/inverse-surface'];
  const duration = useReducedMotion() ? 0 : 250;
  const [place] = useState(() => new Animated.ValueXY({ x, y: width / LINE_WIDTH }));
  useEffect(() => {
    const toValue = { x, y: width / LINE_WIDTH };
    Animated.timing(place, { toValue, duration, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [place, x, width, duration]);
  const transform = [{ translateX: place.x }, { scaleX: place.y }];
  return <Animated.View style={[styles.underline, { backgroundColor, transform }]} />;
}

function HorizontalTabController({ options, selectedId, onSelect, testID }: Props & { testID: string }) {
  const [layouts, setLayouts] = useState<Record<string, LayoutRectangle>>({});
  const selected = layouts[selectedId ?? ''];
  return (
    <HorizontalScroller testID={testID} style={styles.scroller}>
      <View role="tablist" aria-label="Ways to pay" style={styles.tabs}>
        {options.map(({ id, label }, index) => (
          <PressTarget
            // A tab that only moves reports no new layout in the browser, so it is mounted again.
            key={`${id}-${index}`}
            role="tab"
            aria-selected={id === selectedId}
            onPress={() => onSelect(id)}
            onLayout={({ nativeEvent: { layout } }) => setLayouts((known) => ({ ...known, [id]: layout }))}
            style={styles.tab}
          >
            <Label.Md color={id === selectedId ? undefined : SECONDARY_COLOR}>{label}</Label.Md>
          </PressTarget>
        ))}
      </View>
      {selected && <Underline {...selected} />}
    </HorizontalScroller>
  );
}

export function PaymentTabs({ options, selectedId = options[0]?.id, onSelect }: Props) {
  if (options.length === 0) return null;
  return (
    <HorizontalTabController
      testID="oon-payment-selector"
      options={options}
      selectedId={selectedId}
      onSelect={onSelect}
    />
  );
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0 },
  tabs: { flexDirection: 'row', gap: 24 },
  tab: { minHeight: 44, justifyContent: 'center' },
  underline: { position: 'absolute', left: 0, bottom: 0, width: LINE_WIDTH, height: 2, transformOrigin: 'left' },
});
