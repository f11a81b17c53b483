import { isVerified, needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { UnderRow } from '@kit/screen/UnderRow';
import { StyleSheet } from 'react-native';
import { displayMethod } from './method-display';
import { RelinkLink } from './RelinkLink';

interface Props {
  account: WalletAccount;
  /** In place of opening the verification screens. */
  onPress?: (account: WalletBankAccount) => void;
}

/** Under the row of a bank account that can't pay until it is linked again or verified: says so, and leads there. */
export function VerifyLink({ account, onPress }: Props) {
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  if (!checkIsBankAccount(account)) return null;
  if (needsRelink(account)) {
    return (
      <UnderRow style={styles.link}>
        <RelinkLink account={account} />
      </UnderRow>
    );
  }
  if (isVerified(account)) return null;
  const { id, verificationStatus } = account;
  return (
    <UnderRow style={styles.link}>
      <ButtonLink
        size="small"
        content="Verification required"
        leftIcon="warning-circle-regular"
        rightIcon="caret-right-regular"
        accessibilityLabel={`Verification required for ${displayMethod(account).title}`}
        accessibilityHint="Verify this bank account to select it"
        onPress={() => {
          if (onPress) onPress(account);
          else navigateToBankAccountVerify({ accountId: String(id), verificationStatus });
        }}
      />
    </UnderRow>
  );
}

const styles = StyleSheet.create({ link: { marginTop: -6, paddingBottom: 10 } });
