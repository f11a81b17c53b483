import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Label } from '@kit/typography/families';
import type { MapRegion } from '@platform/map/types';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatRoundedDollars } from '../rules';
import type { HomeListing } from '../types';
import { type MapItem, zoomOf } from './rules';

const OUTLINE = 'element/foreground/contour/outline-alternate';

const MARKER_COLORS = {
  plain: { bg: 'element/background/surface', text: 'element/foreground/content/on-surface' },
  visited: { bg: 'element/background/container-high', text: 'element/foreground/content/on-surface-alternate' },
  selected: {
    bg: 'validation/background/success-container',
    text: 'validation/foreground/content/on-success-container',
  },
} satisfies Record<string, { bg: ColorToken; text: ColorToken }>;

export type MarkerState = keyof typeof MARKER_COLORS;

export function PriceMarker({ price, count = 1, state }: { price: string; count?: number; state: MarkerState }) {
  const { bg, text } = MARKER_COLORS[state];
  return (
    <Box
      bg={bg}
      borderColor={state === 'selected' ? text : OUTLINE}
      radius="radius-xs"
      px="padding-md"
      py="padding-xs"
      alignItems="center"
      style={styles.outlined}
    >
      <Label.Sm color={text} numberOfLines={1} maxFontSizeMultiplier={1.3}>
        {price}
      </Label.Sm>
      {count > 1 && (
        <Label.Xs color={text} numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.count}>
          {`${count} homes`}
        </Label.Xs>
      )}
    </Box>
  );
}

export const DotCluster = () => (
  <Box
    bg="element/foreground/content/on-surface-alternate"
    borderColor={OUTLINE}
    style={[styles.outlined, styles.dot]}
  />
);

export const SimpleCluster = ({ value }: { value: number }) => (
  <Box bg="element/background/container" borderColor={OUTLINE} style={[styles.outlined, styles.circle]}>
    <Label.Sm maxFontSizeMultiplier={1}>{value}</Label.Sm>
  </Box>
);

/** Further out than this, markers show no prices. */
const PRICE_ZOOM = 6;

interface HomesMarkerProps {
  item: MapItem;
  homes: HomeListing[];
  region?: MapRegion;
  state: MarkerState;
}

/** The look of a home's marker, or of a cluster's. */
export function HomesMarker({ item, homes, region, state }: HomesMarkerProps) {
  const isCluster = item.type === 'cluster';
  if (region && zoomOf(region) < PRICE_ZOOM) return isCluster ? <SimpleCluster value={homes.length} /> : <DotCluster />;
  const price = isCluster ? item.label : formatRoundedDollars(homes[0]?.monthlyMortgage || undefined);
  return <PriceMarker price={price} count={homes.length} state={state} />;
}

export const UserMapMarker = () => (
  <Box bg="visual/fixed/neutral/neutral-fixed-white" radius="radius-max" p="padding-xs">
    <Box bg="visual/brand/core/zelk-blue" radius="radius-max" w="content-xs" h="content-xs" />
  </Box>
);

export const CenterOnUserButton = ({ onPress }: { onPress: () => void }) => (
  <ButtonIcon
    icon="paper-plane-right-up-regular"
    color="secondary"
    size="medium"
    accessibilityLabel="Go to my location"
    style={styles.end}
    onPress={onPress}
  />
);

interface MeasureProps {
  mapItems: MapItem[];
  renderMarker: (marker: { id: string; item: MapItem; selected: boolean }) => ReactNode;
  onSetRadius: (radius: number) => void;
}

/** Draws one marker out of sight to learn its size, which depends on the member's text size. */
export function MeasureMarkerRadius({ mapItems: [item], renderMarker, onSetRadius }: MeasureProps) {
  const [isMeasured, setMeasured] = useState(false);
  if (isMeasured || !item) return null;
  return (
    <View
      aria-hidden
      style={styles.unseen}
      onLayout={({ nativeEvent: { layout } }) => {
        setMeasured(true);
        onSetRadius(Math.round(Math.hypot(layout.width, layout.height) / 2));
      }}
    >
      {renderMarker({ id: item.id, item, selected: true })}
    </View>
  );
}

const styles = StyleSheet.create({
  outlined: { borderWidth: 1 },
  count: { opacity: 0.9 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  circle: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  end: { alignSelf: 'flex-end' },
  unseen: { position: 'absolute', top: 0, left: 0, opacity: 0.0001, pointerEvents: 'none' },
});
