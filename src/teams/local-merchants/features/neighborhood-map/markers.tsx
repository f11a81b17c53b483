import type { Point } from '@core/features/location/distance';
import { DOT_BOX, getLabelWidth, LABEL_HEIGHT, PIN_BOX } from '@core/features/map/label-visibility';
import type { MapItem } from '@core/features/map/map-items';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import type { ColorContext } from '@kit/theme/options';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { contextPalettes } from '@kit/tokens/context-palettes';
import { Label } from '@kit/typography/families';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { MapMarker } from '@platform/map';
import { GROUND_COLORS } from '@platform/map/tiles';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { lookOf } from './category-looks';

const PIN_SIZE = 36;
const WHITE = '#FFFFFF';

interface PinBackgroundProps {
  backgroundColor: string;
  size?: number;
  children?: ReactNode;
}

/** A pin's round head, in the middle of its press target. */
export function ZelkMapMarkerPinBackground({ backgroundColor, size = PIN_SIZE, children }: PinBackgroundProps) {
  return (
    <View style={[styles.head, { backgroundColor, width: size, height: size, margin: (PIN_BOX - size) / 2 }]}>
      {children}
    </View>
  );
}

const Pin = ({ icon, context, isLarge }: { icon: IconToken; context: ColorContext; isLarge?: boolean }) => (
  <ZelkMapMarkerPinBackground backgroundColor={contextPalettes[context].muted} size={isLarge ? PIN_BOX : PIN_SIZE}>
    <Icon
      token={icon}
      size={isLarge ? 'content-md' : 'content-xs-h'}
      color="visual/fixed/neutral/neutral-fixed-white"
    />
  </ZelkMapMarkerPinBackground>
);

/** Keeps to the box that the label engine reserved. The list has the same names at the member's text size. */
function MarkerLabel({ label }: { label: string }) {
  // Opaque, because the map's own street names run underneath.
  const backgroundColor = GROUND_COLORS[useZelkTheme().type];
  return (
    <Label.Xs
      weight="emphasis"
      numberOfLines={1}
      maxFontSizeMultiplier={1}
      style={[styles.label, { width: getLabelWidth(label), backgroundColor }]}
    >
      {label}
    </Label.Xs>
  );
}

export const DotMarker = ({ point, context }: { point: Point; context: ColorContext }) => (
  <MapMarker point={point}>
    <View style={[styles.dot, { backgroundColor: contextPalettes[context].accent }]} />
  </MapMarker>
);

export interface MerchantMarkerProps extends Pick<MapItem, 'id' | 'latitude' | 'longitude' | 'label' | 'type'> {
  isPastFullMarkerZoomThreshold: boolean;
  shouldShowLabel: boolean;
  placement: 'below' | 'above';
  /** The merchant is selected. */
  forceFullMarkerZoom: boolean;
  /** A newer function doesn't redraw the marker, so this one must not go stale. */
  onPress: (id: string) => void;
}

const PIN_MIDDLE = PIN_BOX / 2 / (PIN_BOX + LABEL_HEIGHT);
const ANCHORS = { below: { x: 0.5, y: PIN_MIDDLE }, above: { x: 0.5, y: 1 - PIN_MIDDLE } };

function MerchantMarker(props: MerchantMarkerProps) {
  const { id, latitude, longitude, label, shouldShowLabel, placement, forceFullMarkerZoom: isSelected } = props;
  const { pinIcon, context, label: category } = lookOf(props.type);
  const point = { latitude, longitude };
  if (!props.isPastFullMarkerZoomThreshold && !isSelected) return <DotMarker point={point} context={context} />;
  return (
    <MapMarker
      point={point}
      anchor={shouldShowLabel ? ANCHORS[placement] : undefined}
      zIndex={isSelected ? 3 : 1}
      label={`${label}, ${category}${isSelected ? ', selected' : ''}`}
      onPress={() => props.onPress(id)}
    >
      <View style={placement === 'above' ? styles.labelAbove : styles.labelBelow}>
        <Pin icon={pinIcon} context={context} isLarge={isSelected} />
        {shouldShowLabel && <MarkerLabel label={label} />}
      </View>
    </MapMarker>
  );
}

const REDRAWING_PROPS = [
  'isPastFullMarkerZoomThreshold',
  'shouldShowLabel',
  'latitude',
  'longitude',
  'label',
  'type',
  'placement',
  'forceFullMarkerZoom',
] as const;

export const arePropsEqual = (previous: MerchantMarkerProps, next: MerchantMarkerProps) =>
  REDRAWING_PROPS.every((name) => previous[name] === next[name]);

export const OptimizedMerchantMarker = memo(MerchantMarker, arePropsEqual);

export function HomeMarker({ point, onPress }: { point: Point; onPress?: () => void }) {
  const { color } = useZelkTheme().newTheme;
  return (
    <MapMarker point={point} zIndex={2} {...(onPress ? { label: 'Your home', onPress } : { label: 'Your home' })}>
      <ZelkMapMarkerPinBackground backgroundColor={color['action/background/primary']}>
        <Icon token="house-line-fill" size="content-xs-h" color="action/foreground/content/on-primary" />
      </ZelkMapMarkerPinBackground>
    </MapMarker>
  );
}

export const PositionMarker = ({ point }: { point: Point }) => (
  <MapMarker point={point} label="Your location">
    <ZelkMapMarkerPinBackground backgroundColor={contextPalettes.brand.muted} size={20} />
  </MapMarker>
);

const styles = StyleSheet.create({
  labelBelow: { alignItems: 'center' },
  labelAbove: { alignItems: 'center', flexDirection: 'column-reverse' },
  head: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PIN_BOX,
    borderWidth: 2,
    borderColor: WHITE,
    boxShadow: '0 2px 4px #0000004D',
  },
  label: {
    height: LABEL_HEIGHT,
    lineHeight: LABEL_HEIGHT,
    fontSize: getAdjustedFontSize(12, 1),
    textAlign: 'center',
    borderRadius: 8,
  },
  dot: { width: DOT_BOX, height: DOT_BOX, borderRadius: DOT_BOX, borderWidth: 2, borderColor: WHITE },
});
