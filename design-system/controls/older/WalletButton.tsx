import { addPassButton as AddPassButton } from '@platform/add-pass-button';
import { StyleSheet } from 'react-native';
import { Icon } from '../../icons/Icon';
import { Label } from '../../typography/families';
import { PressTarget } from '../press/PressTarget';
import type { AddToMobileWalletProps } from './wallet-button-props';

/** Black in both modes, as phones ask for. The caller ignores presses while it works. */
export function WalletButton({ onPress, height, width, style }: AddToMobileWalletProps) {
  if (AddPassButton) return <AddPassButton onAdd={onPress} style={[{ height, width }, style]} />;
  const onBlack = 'visual/foreground/content/on-scrim-black';
  return (
    <PressTarget onPress={onPress} style={[styles.button, { height, width }, style]} pressedStyle={styles.pressed}>
      <Icon token="card-wallet-fill" size="content-sm" color={onBlack} />
      {/* The caller fixes the button's size, so its text can't grow either. */}
      <Label.Sm weight="emphasis" color={onBlack} maxFontSizeMultiplier={1} style={styles.label}>
        Add to wallet
      </Label.Sm>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: '#000000',
    borderWidth: 1,
    borderColor: '#A6A6A6',
  },
  pressed: { opacity: 0.75 },
  label: { flexShrink: 1 },
});
