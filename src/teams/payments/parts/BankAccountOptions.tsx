import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatAccountName } from '@core/services/format/account-number';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Radio } from '@kit/controls/selection/Radio';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, LinkRow, Rows } from '@kit/screen/rows';
import { useState } from 'react';
import { View } from 'react-native';

const isVerified = ({ verificationStatus }: WalletBankAccount) => verificationStatus === 'VERIFIED';

/**
 * The chosen account, while it is there and can pay: no other takes its place. Until one is chosen it is what was the
 * default at first, so that a change of the default doesn't change what pays.
 */
export function useBankAccount(
  id?: number,
  canPay: (account: WalletBankAccount) => boolean = isVerified,
): WalletBankAccount | undefined {
  const usable = useWallet().bankAccounts.filter(canPay);
  const preferred = usable.find((bank) => bank.defaultAccount) ?? usable[0];
  const [suggestedId, setSuggestedId] = useState(preferred?.id);
  if (suggestedId === undefined && preferred) setSuggestedId(preferred.id);
  return usable.find((bank) => bank.id === (id ?? suggestedId));
}

function noteOf(account: WalletBankAccount) {
  if (!isVerified(account)) return 'Not verified yet';
  return account.defaultAccount ? 'Default account' : undefined;
}

/** For a main button that needs a bank account. Nobody is told to add one while theirs haven't loaded. */
export function useBankAccountNeed(account?: WalletBankAccount) {
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const areUnknown = isIncomplete && bankAccounts.length === 0;
  const reason = areUnknown ? 'Try again to see your bank accounts' : 'Choose, add or verify a bank account';
  return { isLoading: !account && loadingWallet, offReason: !account && reason };
}

interface Props {
  selectedId?: number;
  onSelect: (id: number) => void;
  /** Before the member goes to add an account. */
  onBeforeAdd: () => void;
}

/** For payments that only a bank account can make. */
export function BankAccountOptions({ selectedId, onSelect, onBeforeAdd }: Props) {
  const { bankAccounts, loadingWallet, isIncomplete, refetchZelkWallet } = useWallet();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();

  function addAccount() {
    onBeforeAdd();
    navigateToAddPaymentByScopes(['ACH']);
  }

  if (loadingWallet) return <LoadingRows count={1} />;
  return (
    <Rows>
      {bankAccounts.length === 0 && isIncomplete && (
        <ItemRow
          title="We couldn’t load your bank accounts"
          trailing={<RetryButton size="small" color="secondary" onRetry={refetchZelkWallet} />}
        />
      )}
      {bankAccounts.length > 0 && (
        <View role="radiogroup" aria-label="Bank account">
          <Rows>
            {bankAccounts.map((account) => (
              <View key={account.id}>
                <ItemRow
                  icon="bank-regular"
                  title={formatAccountName(account.name, account.achAccount)}
                  note={noteOf(account)}
                  isDisabled={!isVerified(account)}
                  trailing={<Radio isSelected={account.id === selectedId} isDisabled={!isVerified(account)} />}
                  onPress={() => onSelect(account.id)}
                />
                <VerifyLink account={account} />
              </View>
            ))}
          </Rows>
        </View>
      )}
      <LinkRow icon="plus-regular" title="Add a bank account" onPress={addAccount} />
    </Rows>
  );
}
