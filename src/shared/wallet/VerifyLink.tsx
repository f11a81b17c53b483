import { isVerified, needsRelink } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { StyleSheet, View } from 'react-native';
import { RelinkLink } from './RelinkLink';

interface Props {
  account: WalletBankAccount;
  /** In place of opening the verification at once. */
  onPress?: () => void;
}

/** Stands under the row of a bank account that can't pay until it is linked again or verified. */
export function VerifyLink({ account, onPress }: Props) {
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  if (needsRelink(account)) {
    return (
      <View style={styles.link}>
        <RelinkLink account={account} />
      </View>
    );
  }
  if (isVerified(account)) return null;
  const { id, name, verificationStatus } = account;
  return (
    <ButtonLink
      content="Verify"
      size="small"
      accessibilityLabel={`Verify ${name}`}
      onPress={onPress ?? (() => navigateToBankAccountVerify({ accountId: String(id), verificationStatus }))}
      style={styles.link}
    />
  );
}

/** In line with the texts above. */
const styles = StyleSheet.create({ link: { marginLeft: 52, marginBottom: 8 } });
