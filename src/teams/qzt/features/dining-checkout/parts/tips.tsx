import { EnterCustomTipSheet } from '@app/shared/sheets/EnterCustomTipSheet';
import type { TipOption } from '@core/features/dining/rules';
import { CorePill } from '@kit/controls/older/CorePill';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { useTip } from '../use-tip';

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

/** The tip on a check, with the sheet for one of the member's own. */
export function TipSection({ tip }: { tip: ReturnType<typeof useTip> }) {
  const sheet = useRef<SheetHandle>(null);
  return (
    <Box>
      <SectionHeading title="Tip" />
      <TipSelector {...tip} openCustomTipSheet={() => sheet.current?.open()} />
      {tip.notice && <Secondary.Sm role="status">{tip.notice}</Secondary.Sm>}
      <EnterCustomTipSheet
        ref={sheet}
        tipCents={tip.customCents}
        mostCents={tip.mostCents}
        onTip={tip.setCustomTip}
        onClose={() => sheet.current?.close()}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  /** Large text takes a second line. */
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, width: '100%', marginTop: 12 },
  chip: { flexGrow: 1, paddingHorizontal: 8 },
});
