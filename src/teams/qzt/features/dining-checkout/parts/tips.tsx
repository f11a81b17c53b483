import type { TipOption } from '@core/features/dining/rules';
import { CorePill } from '@kit/controls/older/CorePill';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface TipSelectorItemProps {
  /** The option's name. Empty for the chip that only opens the custom tip sheet. */
  value: string;
  /** What the chip says, when that isn't `value`. */
  label?: string;
  selectedTip: TipOption;
  setSelectedTip: (tip: TipOption) => void;
  tipOptions: readonly TipOption[];
  openCustomTipSheet?: () => void;
}

export function TipSelectorItem(props: TipSelectorItemProps) {
  const { value, label = value, selectedTip, setSelectedTip, tipOptions, openCustomTipSheet } = props;
  const isSelected = value === selectedTip.displayName;

  function press() {
    const option = value && !isSelected ? tipOptions.find(({ displayName }) => displayName === value) : undefined;
    if (option) setSelectedTip(option);
    else openCustomTipSheet?.();
  }

  return (
    <CorePill
      label={label}
      type={isSelected ? 'primary' : 'secondary'}
      size="large"
      active={isSelected}
      accessibilityLabel={`${label} tip`}
      onPress={press}
      style={styles.chip}
    />
  );
}

export const TipSelectorItemContainer = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>{children}</View>
);

interface TipSelectorProps extends Pick<TipSelectorItemProps, 'selectedTip' | 'setSelectedTip' | 'tipOptions'> {
  openCustomTipSheet: () => void;
}

/** The tips to choose from, ending in one of the member's own. */
export function TipSelector({ openCustomTipSheet, ...tips }: TipSelectorProps) {
  const { selectedTip, tipOptions } = tips;
  const isCustom = tipOptions.every(({ displayName }) => displayName !== selectedTip.displayName);
  return (
    <TipSelectorItemContainer>
      {tipOptions.map(({ displayName }) => (
        <TipSelectorItem key={displayName} value={displayName} {...tips} />
      ))}
      <TipSelectorItem
        value={isCustom ? selectedTip.displayName : ''}
        label={isCustom ? undefined : 'Custom'}
        {...tips}
        openCustomTipSheet={openCustomTipSheet}
      />
    </TipSelectorItemContainer>
  );
}

const styles = StyleSheet.create({
  /** Large text takes a second line. */
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, width: '100%', marginTop: 12 },
  chip: { flexGrow: 1, paddingHorizontal: 8 },
});
