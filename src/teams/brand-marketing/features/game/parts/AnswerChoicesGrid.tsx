import type { AnswerOption } from '@core/features/game/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useIsNarrow } from '@kit/typography/larger-text';
import { triggerHaptic } from '@platform/haptics';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { toggleGuess } from '../rules';

const PANEL = 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-100';

interface ChipProps {
  label: string;
  isSelected: boolean;
  /** A single choice is a radio button. */
  isOnlyOne: boolean;
  isDisabled: boolean;
  onPress: () => void;
}

function AnimatedChip({ label, isSelected, isOnlyOne, isDisabled, onPress }: ChipProps) {
  const { color } = useZelkTheme().newTheme;
  const progress = useSharedValue(isSelected ? 1 : 0);
  useEffect(() => {
    progress.set(withTiming(isSelected ? 1 : 0, { duration: 200 }));
  }, [isSelected, progress]);
  const isSmallPhone = useWindowDimensions().height < 700;
  const range = [color['action/background/context-container'], color['action/background/context']];
  const fill = useAnimatedStyle(() => ({ backgroundColor: interpolateColor(progress.get(), [0, 1], range) }));
  return (
    <PressTarget
      role={isOnlyOne ? 'radio' : 'checkbox'}
      aria-checked={isSelected}
      aria-label={label}
      isDisabled={isDisabled}
      onPress={onPress}
      pressedStyle={styles.pressed}
      style={styles.press}
    >
      <Animated.View style={[styles.chip, isSmallPhone && styles.smallChip, fill, isDisabled && styles.disabled]}>
        <Label.Md
          color={isSelected ? 'action/foreground/content/on-context' : 'action/foreground/content/on-context-container'}
          maxFontSizeMultiplier={1.4}
          style={styles.label}
        >
          {label}
        </Label.Md>
      </Animated.View>
    </PressTarget>
  );
}

interface Props {
  options: AnswerOption[];
  selected: string[];
  guessCount: number;
  isDisabled: boolean;
  onChange: (selected: string[]) => void;
  accessibilityLabel: string;
}

export function AnswerChoicesGrid({ options, selected, guessCount, isDisabled, onChange, accessibilityLabel }: Props) {
  const { color } = useZelkTheme().newTheme;
  const columns = useIsNarrow() ? 2 : 3;
  const rows = Array.from({ length: Math.ceil(options.length / columns) }, (_, row) =>
    options.slice(row * columns, (row + 1) * columns),
  );
  const isOnlyOne = guessCount === 1;
  const isFull = !isOnlyOne && selected.length >= guessCount;
  return (
    <LinearGradient
      colors={[color[PANEL], 'transparent']}
      role={isOnlyOne ? 'radiogroup' : 'group'}
      aria-label={accessibilityLabel}
      style={styles.panel}
    >
      {rows.map((row) => (
        <View key={row[0]?.id} style={styles.row}>
          {row.map(({ id, label }) => (
            <AnimatedChip
              key={id}
              label={label}
              isSelected={selected.includes(id)}
              isOnlyOne={isOnlyOne}
              isDisabled={isDisabled || (isFull && !selected.includes(id))}
              onPress={() => {
                triggerHaptic('selection');
                onChange(toggleGuess(selected, id, guessCount));
              }}
            />
          ))}
        </View>
      ))}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8, padding: 12, borderRadius: 24 },
  row: { flexDirection: 'row', gap: 8 },
  press: { flex: 1, borderRadius: 16 },
  pressed: { opacity: 0.8 },
  chip: { flex: 1, minHeight: 108, alignItems: 'center', justifyContent: 'center', padding: 8, borderRadius: 16 },
  smallChip: { minHeight: 64 },
  disabled: { opacity: 0.5 },
  label: { textAlign: 'center' },
});
