import type { ZelkCard } from '@core/features/zelk-card/types';
import { AddToMobileWallet } from '@kit/controls/older/AddToMobileWallet';
import type { AddToMobileWalletProps } from '@kit/controls/older/wallet-button-props';
import { useState } from 'react';
import { MFASheet } from './MFASheet';
import { useMobileWalletProvisioning } from './use-mobile-wallet-provisioning';

interface Props extends Pick<AddToMobileWalletProps, 'style' | 'height' | 'resizeMode'> {
  loading: boolean;
  setLoading: (loading: boolean) => void;
  initiatePushProvisioning: () => Promise<void>;
}

export function AddToWalletButton({ loading, setLoading, initiatePushProvisioning, ...look }: Props) {
  async function start() {
    if (loading) return;
    setLoading(true);
    await initiatePushProvisioning().finally(() => setLoading(false));
  }
  return (
    <>
      <AddToMobileWallet {...look} disabled={loading} onPress={() => void start()} />
      <MFASheet initialVerificationChannel="SMS" onVerified={() => void start()} />
    </>
  );
}

/** The button for one card, until the card is in the phone's wallet. */
export function AddCardToPhoneWallet({ card }: { card: ZelkCard }) {
  const [loading, setLoading] = useState(false);
  const { isInWallet, initiatePushProvisioning } = useMobileWalletProvisioning({ card });
  if (isInWallet) return null;
  return (
    <AddToWalletButton loading={loading} setLoading={setLoading} initiatePushProvisioning={initiatePushProvisioning} />
  );
}
