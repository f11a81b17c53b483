import { memo } from 'react';
import { WalletButton } from './WalletButton';
import type { AddToMobileWalletProps } from './wallet-button-props';

/** Adds a card to the phone's wallet. */
export const AddToMobileWallet = memo(function AddToMobileWallet({
  disabled = false,
  height = 56,
  width = 'auto',
  resizeMode = 'cover',
  ...rest
}: AddToMobileWalletProps) {
  return <WalletButton {...rest} disabled={disabled} height={height} width={width} resizeMode={resizeMode} />;
});
