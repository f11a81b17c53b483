import { canTapCard } from '@app/teams/platform/features/card-tap/nfc';
import { useCardTapScan } from '@app/teams/platform/features/card-tap/use-card-tap-scan';
import { Button } from '@kit/controls/buttons/Button';
import { useEffect, useState } from 'react';
import { CardTapLayer } from './CardTapLayer';

interface Props {
  label: string;
  surface: string;
  verify: (activationCode: string) => Promise<boolean>;
  onVerified?: () => void;
}

const nothing = () => {};

/** Offers a tap of the card in place of what the screen asks for, on phones that can read one. */
export function CardTapButton({ label, surface, verify, onVerified = nothing }: Props) {
  const [canTap, setCanTap] = useState(false);
  const scan = useCardTapScan({ surface, verify, onVerified, onExit: nothing });
  useEffect(() => {
    let isMounted = true;
    void canTapCard().then((can) => isMounted && setCanTap(can));
    return () => {
      isMounted = false;
    };
  }, []);

  if (!canTap) return null;
  return (
    <>
      <Button
        content={label}
        leftIcon="contactless-payment-regular"
        color="secondary"
        size="large"
        behavior="fill"
        onPress={() => void scan.startScan()}
      />
      {scan.status !== 'idle' && <CardTapLayer scan={scan} />}
    </>
  );
}
