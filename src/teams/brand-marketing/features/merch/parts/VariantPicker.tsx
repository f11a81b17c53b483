import type { SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';
import { findVariantWith } from '../rules';

interface Props {
  product: SwagProduct;
  variant: SwagProductVariant;
  onChange: (variant: SwagProductVariant) => void;
}

/** One row for each option: swatches for colors, chips for the rest. What has sold out can still be chosen. */
export function VariantPicker({ product: { options, variants }, variant, onChange }: Props) {
  const { color } = useZelkTheme().newTheme;

  return options.map(({ name, values }, option) => (
    <Box key={name} gap="between-md" role="group" aria-label={name}>
      <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
        <Strong.Xxs>{name}</Strong.Xxs>
        <Secondary.Sm>{variant.optionValues[option]}</Secondary.Sm>
      </Box>
      <Box flexDirection="row" flexWrap="wrap" gap="between-md">
        {values.map(({ label, swatch }) => {
          const match = findVariantWith(variants, variant, option, label);
          if (!match) return null;
          const isSelected = match.id === variant.id;
          if (!swatch) {
            return (
              <ChipSelection
                key={label}
                content={label}
                bottomContent={match.isSoldOut ? 'Sold out' : undefined}
                isSelected={isSelected}
                onPress={() => onChange(match)}
                style={styles.chip}
              />
            );
          }
          return (
            <PressTarget
              key={label}
              aria-label={label}
              aria-pressed={isSelected}
              reach={2}
              onPress={() => onChange(match)}
              style={[
                styles.ring,
                { borderColor: isSelected ? color['element/foreground/content/on-surface'] : 'transparent' },
              ]}
            >
              <View
                style={[
                  styles.swatch,
                  { backgroundColor: swatch, borderColor: color['element/foreground/contour/outline-alternate'] },
                ]}
              />
            </PressTarget>
          );
        })}
      </Box>
    </Box>
  ));
}

const styles = StyleSheet.create({
  chip: { minWidth: 56, minHeight: 44, alignItems: 'center' },
  ring: { width: 40, height: 40, borderRadius: 20, borderWidth: 2, padding: 3 },
  swatch: { flex: 1, borderRadius: 20, borderWidth: StyleSheet.hairlineWidth },
});
