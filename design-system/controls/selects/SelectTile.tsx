import { useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { CoreImage } from '../../images/CoreImage';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading } from '../../typography/families';
import { PressTarget } from '../press/PressTarget';
import { decorative } from '../thumbnails/decorative';
import { SelectTileGroupContext } from './SelectTileGroup';
import { getSelectTileConfig, type SelectTileVariant } from './select-tile-config';

export interface SelectTileProps {
  value?: string | number;
  title: string;
  description?: string;
  icon?: IconToken;
  /** Address of the picture behind an "elevated-image" tile. */
  image?: string;
  variant?: SelectTileVariant;
  /** For a tile outside a group; inside one, the group's value decides. */
  isSelected?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SelectTile({
  value,
  title,
  description,
  icon,
  image,
  variant = 'elevated',
  isSelected: isSelectedAlone = false,
  isDisabled = false,
  onPress,
  style,
  testID,
}: SelectTileProps) {
  const { color, radius } = useZelkTheme().newTheme;
  const group = useContext(SelectTileGroupContext);
  const isSelected = group ? group.value === value : isSelectedAlone;
  const { background, foreground, scrim, showIndicator } = getSelectTileConfig(variant, isSelected);
  const press = () => {
    if (group && value !== undefined) group.onValueChange(value);
    onPress?.();
  };
  const edge = isSelected
    ? 'action/foreground/contour/outline-primary'
    : 'element/foreground/contour/outline-container';

  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      aria-label={[title, description].filter(Boolean).join(', ')}
      isDisabled={isDisabled}
      onPress={press}
      testID={testID}
      style={[
        styles.tile,
        { backgroundColor: color[background], borderRadius: radius['radius-lg'] },
        variant === 'elevated' && {
          borderColor: color[edge],
          boxShadow: isSelected ? `0 0 0 1px ${color[edge]}` : undefined,
        },
        isDisabled && styles.disabled,
        style,
      ]}
      pressedStyle={styles.pressed}
    >
      {scrim && (
        <View style={[StyleSheet.absoluteFill, styles.picture, { borderRadius: radius['radius-lg'] }]}>
          {image && <CoreImage source={{ uri: image }} style={StyleSheet.absoluteFill} {...decorative} />}
          <View style={[StyleSheet.absoluteFill, { backgroundColor: color[scrim] }]} />
        </View>
      )}
      <View style={styles.top}>
        {icon ? <Icon token={icon} size="content-md" color={foreground} /> : <View />}
        {showIndicator && <Icon token="check-circle-fill" size="content-sm" color={foreground} />}
      </View>
      <View>
        <Heading.Xxs isHeading={false} color={foreground} numberOfLines={2}>
          {title}
        </Heading.Xxs>
        {description && (
          <Body.Xs color={foreground} numberOfLines={2}>
            {description}
          </Body.Xs>
        )}
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 140,
    minHeight: 116,
    padding: 14,
    gap: 16,
    justifyContent: 'space-between',
    borderWidth: 1,
    borderColor: 'transparent',
  },
  picture: { overflow: 'hidden', margin: -1 },
  top: { flexDirection: 'row', justifyContent: 'space-between', minHeight: 24 },
  disabled: { opacity: 0.38 },
  pressed: { transform: [{ scale: 0.98 }] },
});
