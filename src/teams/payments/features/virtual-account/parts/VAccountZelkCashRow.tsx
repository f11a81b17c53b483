import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { SwitchRow } from '@kit/screen/SwitchRow';

interface Props {
  method?: WalletAccount;
  isOn: boolean;
  isDisabled?: boolean;
  onChange: (isOn: boolean) => void;
}

/** Whether payments drawn through the account's numbers use Zelk Cash. Only for a card that can. */
export function VAccountZelkCashRow({ method, ...row }: Props) {
  const { isTierCard } = useIsTierCard(method);
  if (!checkIsZelkCardV2(method) || isTierCard) return null;
  return <SwitchRow title="Use Zelk Cash" note="Earn points by covering up to 3% of each payment" {...row} />;
}
