import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { useGetVirtualAccountConfigQuery } from '@core/features/virtual-account/requests';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { EARN_BY_COVERING } from '@core/features/zelk-cash/messages';
import { SwitchRow } from '@kit/screen/SwitchRow';

interface Props {
  method?: WalletAccount;
  isOn: boolean;
  isDisabled?: boolean;
  onChange: (isOn: boolean) => void;
}

/**
 * Whether payments drawn through the account's numbers use Zelk Cash. Offered with a card that earns by it; what is on
 * can always be turned off.
 */
export function VAccountZelkCashRow({ method, ...row }: Props) {
  const { isTierCard } = useIsTierCard(method);
  const { currentData: config } = useGetVirtualAccountConfigQuery();
  const isOffered = !isTierCard && config?.isZelkCashAllowed !== false;
  if (!checkIsZelkCardV2(method) || (!isOffered && !row.isOn)) return null;
  return <SwitchRow title="Use Zelk Cash" note={EARN_BY_COVERING} {...row} />;
}
