import { displayMethod } from '@app/shared/wallet/method-display';
import { RelinkLink } from '@app/shared/wallet/RelinkLink';
import { UnderRow } from '@app/teams/payments/parts/UnderRow';
import { isVerified, needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { StyleSheet } from 'react-native';

interface Props {
  account: WalletAccount;
  /** In place of opening the verification screens. */
  onPressVerify?: (account: WalletBankAccount) => void;
}

/** What keeps a bank account from paying, and the way to fix it. */
export function MethodStatus({ account, onPressVerify }: Props) {
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  if (!checkIsBankAccount(account)) return null;
  const { id, verificationStatus } = account;
  const { title } = displayMethod(account);
  if (needsRelink(account)) {
    return (
      <UnderRow style={styles.status}>
        <RelinkLink account={account} />
      </UnderRow>
    );
  }
  if (isVerified(account)) return null;
  return (
    <UnderRow style={styles.status}>
      <ButtonLink
        size="small"
        content="Verification required"
        leftIcon="warning-circle-regular"
        rightIcon="caret-right-regular"
        accessibilityLabel={`Verification required for ${title}`}
        accessibilityHint="Verify this bank account to select it"
        onPress={() => {
          if (onPressVerify) onPressVerify(account);
          else navigateToBankAccountVerify({ accountId: String(id), verificationStatus });
        }}
      />
    </UnderRow>
  );
}

const styles = StyleSheet.create({ status: { marginTop: -6, paddingBottom: 10 } });
