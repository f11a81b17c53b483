import { EnterCustomTipSheet } from '@app/shared/sheets/EnterCustomTipSheet';
import { asCents, formatCurrencyDollarsOnly, toCents } from '@core/services/format/money';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { formatStorefrontPrice } from '../rules';
import { CheckoutLabel } from './checkout';

/** Dollars. */
export const SUGGESTED_TIPS = [2, 4, 6, 8];
export const USUAL_TIP = 4;

/** Whole dollars without cents; what is shown is what is charged. */
export const formatTip = (dollars: number) =>
  toCents(dollars) % 100 === 0 ? formatCurrencyDollarsOnly.format(dollars) : formatStorefrontPrice(dollars);

function useChipLook(isSelected: boolean) {
  const { color } = useZelkTheme().newTheme;
  const outline = color['element/foreground/contour/outline-alternate'];
  return {
    outer: { borderColor: isSelected ? 'transparent' : outline },
    inner: {
      borderColor: isSelected ? color['action/foreground/content/context'] : 'transparent',
      backgroundColor: isSelected ? color['action/background/context-container'] : undefined,
    },
    contentColor: isSelected ? 'action/foreground/content/context' : 'element/foreground/content/on-surface-alternate',
  } as const;
}

interface TipProps {
  isSelected: boolean;
  /** Dollars. */
  value: number;
  onPress: (value: number) => void;
}

export function TipSuggestions({ isSelected, value, onPress }: TipProps) {
  const { outer, inner, contentColor } = useChipLook(isSelected);
  const text = formatTip(value);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      aria-label={`${text} tip`}
      style={[styles.outer, styles.share, outer]}
      onPress={() => onPress(value)}
    >
      <View style={[styles.inner, inner]}>
        <Label.Md tabular maxFontSizeMultiplier={2} color={contentColor}>
          {text}
        </Label.Md>
      </View>
    </PressTarget>
  );
}

export function OtherOption({ isSelected, onPress }: Pick<TipProps, 'isSelected'> & { onPress: () => void }) {
  const { outer, inner, contentColor } = useChipLook(isSelected);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      aria-label="Another tip"
      style={[styles.outer, outer]}
      onPress={onPress}
    >
      <View style={[styles.inner, styles.compact, inner]}>
        <Icon token="three-dot-horizontal-bold" size="content-sm" color={contentColor} />
      </View>
    </PressTarget>
  );
}

interface Props {
  /** Dollars. */
  tip: number;
  /** More than this is refused as a slip of the finger. */
  most: number;
  onChange: (tip: number) => void;
}

export function CheckoutDriverTip({ tip, most, onChange }: Props) {
  const sheet = useZelkSheet();
  const isSuggested = SUGGESTED_TIPS.includes(tip);
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Box gap="between-md">
        <Box gap="between-3xs">
          <CheckoutLabel label="Driver tip" />
          <Secondary.Sm>
            {tip > 0 ? `All ${formatTip(tip)} goes to your driver.` : 'No tip. You can still add one.'}
          </Secondary.Sm>
        </Box>
        <View role="radiogroup" aria-label="Driver tip" style={styles.row}>
          {SUGGESTED_TIPS.map((value) => (
            <TipSuggestions key={value} value={value} isSelected={value === tip} onPress={onChange} />
          ))}
          <OtherOption isSelected={!isSuggested} onPress={sheet.open} />
        </View>
        <EnterCustomTipSheet
          ref={sheet.ref}
          title="Tip your driver"
          tipCents={isSuggested ? undefined : asCents(toCents(tip))}
          mostCents={asCents(toCents(most))}
          onTip={(cents) => onChange(cents / 100)}
          onClose={sheet.close}
        />
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  outer: { borderWidth: 1, borderRadius: 10 },
  share: { flex: 1 },
  inner: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 9 },
  compact: { width: 48 },
});
