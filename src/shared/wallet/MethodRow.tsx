import type { WalletAccount } from '@core/features/wallet/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { fourDigitsToReadable } from '@kit/typography/readable-digits';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { displayMethod } from './method-display';
import { VerifyLink } from './VerifyLink';

interface Props {
  method: WalletAccount;
  isSelected: boolean;
  isDisabled?: boolean;
  /** What paying with it costs or earns, or why it can't pay. */
  note?: ReactNode;
  /** Also called for a disabled method that has something to say for itself. */
  onPress?: () => void;
  onVerify?: () => void;
}

/** One method in a sheet where the member chooses how to pay. */
export function MethodRow({ method, isSelected, isDisabled = false, note, onPress, onVerify }: Props) {
  const { icon, name, title, digits, kind } = displayMethod(method);
  const label = [
    name,
    kind.toLowerCase(),
    fourDigitsToReadable(digits.replace(/\D/g, '')),
    typeof note === 'string' && note,
    isDisabled && 'unavailable',
  ];
  return (
    <Box>
      <View style={isDisabled && styles.disabled}>
        <View aria-hidden>
          <ItemRow mask icon={icon} title={title} note={note} trailing={<Radio isSelected={isSelected} />} />
        </View>
        {/* Over the texts, since its name says the digits one by one and they don't. */}
        <PressTarget
          role="radio"
          aria-checked={isSelected}
          aria-label={label.filter(Boolean).join(', ')}
          isDisabled={!onPress}
          onPress={onPress}
          style={styles.target}
        />
      </View>
      {onVerify && <VerifyLink account={method} onPress={onVerify} />}
    </Box>
  );
}

const styles = StyleSheet.create({
  target: { ...StyleSheet.absoluteFill, borderRadius: 12 },
  disabled: { opacity: 0.5 },
});
