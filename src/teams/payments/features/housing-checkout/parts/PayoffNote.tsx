import { displayMethod } from '@app/shared/wallet/method-display';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { Secondary } from '@kit/screen/text';

interface Props {
  method?: WalletAccount;
  isMonthly?: boolean;
}

/** Housing charges on the Zelk Card don't wait for its bill: the default bank account is debited for them right away. */
export function PayoffNote({ method, isMonthly }: Props) {
  const { defaultBankAccount } = useWallet();
  if (!checkIsZelkCardV2(method) || !defaultBankAccount) return null;
  const charge = isMonthly ? 'each charge' : 'this charge';
  return (
    <Secondary.Xs>
      {`${displayMethod(defaultBankAccount).title} pays off ${charge} on your Zelk Card within 24 hours.`}
    </Secondary.Xs>
  );
}
