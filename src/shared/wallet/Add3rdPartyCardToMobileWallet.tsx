import { AddToMobileWallet } from '@kit/controls/older/AddToMobileWallet';
import { showToast } from '@kit/toasts/show-toast';
import { phoneWallet } from '@platform/phone-wallet';
import type { ComponentProps } from 'react';

interface Props extends Pick<ComponentProps<typeof AddToMobileWallet>, 'style' | 'height' | 'width' | 'resizeMode'> {
  /** The card issuer's own link. */
  addToWalletLink: string;
}

/** Hands a card to the phone's wallet, by way of its issuer. */
export function Add3rdPartyCardToMobileWallet({
  addToWalletLink,
  style,
  height = 42,
  width = 131,
  resizeMode = 'cover',
}: Props) {
  async function add() {
    try {
      if (await phoneWallet.canAdd(addToWalletLink)) return await phoneWallet.add(addToWalletLink);
    } catch {
      // No app takes the link.
    }
    showToast({
      title: 'Unable to open link, please try again',
      type: 'warning',
      animationType: 'TOP',
      duration: 5000,
    });
  }
  return (
    <AddToMobileWallet style={style} height={height} width={width} resizeMode={resizeMode} onPress={() => void add()} />
  );
}
