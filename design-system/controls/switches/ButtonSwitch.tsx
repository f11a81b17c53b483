import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { IconToken } from '../../icons/icon-token';
import { Shadow } from '../../shadows/Shadow';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { moveFocusByArrows } from '../press/arrow-keys';
import { OptionSurface } from './OptionSurface';
import { SwitchOption } from './SwitchOption';
import { getOptionWidth, switchSize } from './switch-sizes';
import { trackColors } from './track-colors';
import { useButtonSwitchAnimations } from './use-button-switch-animations';

export interface ButtonSwitchOption {
  id: string;
  icon: IconToken;
  accessibilityLabel: string;
  hasMenu?: boolean;
  label?: string;
}

export interface ButtonSwitchProps {
  buttonSwitchOptions: readonly ButtonSwitchOption[];
  selected?: string;
  /** Called at every press, also on the option that is chosen already. */
  onToggle?: (id: string) => void;
  size?: 'md' | 'sm';
  treatment?: 'floating' | 'surface' | 'none';
  isDisabled?: boolean;
  isUnselected?: boolean;
  accessibilityHint?: string;
  testID?: string;
}

/** One or two options shown as icons, with a thumb that slides to the chosen one. */
export function ButtonSwitch({
  buttonSwitchOptions,
  selected,
  onToggle,
  size = 'md',
  treatment = 'surface',
  isDisabled = false,
  isUnselected = false,
  accessibilityHint,
  testID,
}: ButtonSwitchProps) {
  const theme = useZelkTheme();
  const { track, raised } = trackColors(theme);
  const isFloating = treatment === 'floating';
  const { height } = switchSize(size);
  const [widths, setWidths] = useState<Record<string, number>>({});
  const options = buttonSwitchOptions.slice(0, 2);
  const [first, second] = options;
  const chosen = options.findIndex((option) => option.id === selected);
  const thumb = useButtonSwitchAnimations({
    chosen,
    first,
    second,
    firstWidth: first && widths[first.id],
    secondWidth: second && widths[second.id],
    size,
    isDisabled,
  });

  return (
    <View
      {...moveFocusByArrows()}
      role="tablist"
      testID={testID}
      style={[styles.track, { height, borderRadius: height / 2 }]}
    >
      {isFloating && !isDisabled && (
        <Shadow token="combo" mode="smallBottom" borderRadius={height / 2} style={StyleSheet.absoluteFill} />
      )}
      {treatment !== 'none' && (
        <OptionSurface isFloating={isFloating} borderRadius={height / 2} backgroundColor={track} />
      )}
      <Animated.View
        style={[
          styles.thumb,
          { borderRadius: height / 2 },
          isFloating ? { backgroundColor: track } : [styles.raised, { backgroundColor: raised }],
          thumb,
        ]}
      />
      {options.map((option) => (
        <SwitchOption
          key={option.id}
          option={option}
          size={size}
          width={getOptionWidth({ ...option, size, isChosen: option.id === selected, isUnselected })}
          isChosen={option.id === selected}
          isDisabled={isDisabled}
          accessibilityHint={accessibilityHint}
          onPress={() => onToggle?.(option.id)}
          onMeasure={(width) => {
            if (option.label)
              setWidths((known) => (known[option.id] === width ? known : { ...known, [option.id]: width }));
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', alignSelf: 'flex-start', maxWidth: '100%' },
  thumb: { position: 'absolute', left: 0, top: 0 },
  raised: { boxShadow: '0 1px 3px rgba(20, 16, 8, 0.14)' },
});
