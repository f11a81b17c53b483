import { displayMethod } from '@app/shared/wallet/method-display';
import { RelinkLink } from '@app/shared/wallet/RelinkLink';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { Secondary } from '@kit/screen/text';
import { View } from 'react-native';

/** Housing charges on the Zelk Card don't wait for its bill: the default bank account is debited for them right away. */
export function PayoffNote({ method }: { method?: WalletAccount }) {
  const { defaultBankAccount } = useWallet();
  if (!checkIsZelkCardV2(method) || !defaultBankAccount) return null;
  return (
    <View>
      <Secondary.Xs>
        {`${displayMethod(defaultBankAccount).title} pays off housing charges on your Zelk Card within 24 hours.`}
      </Secondary.Xs>
      {needsRelink(defaultBankAccount) && <RelinkLink account={defaultBankAccount} />}
    </View>
  );
}
