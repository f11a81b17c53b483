import { PlaidComponent } from '@app/shared/bank-linking/PlaidComponent';
import { displayMethod } from '@app/shared/wallet/method-display';
import { UnderRow } from '@app/teams/payments/parts/UnderRow';
import { isVerified, needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const warning = 'validation/foreground/content/warning';

interface Props {
  account: WalletAccount;
  /** In place of opening the verification screens. */
  onPressVerify?: (account: WalletBankAccount) => void;
}

/** What keeps a bank account from paying, and the way to fix it. */
export function MethodStatus({ account, onPressVerify }: Props) {
  const { refetchZelkWallet } = useWallet();
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  if (!checkIsBankAccount(account)) return null;
  const { id, verificationStatus } = account;
  const { title } = displayMethod(account);
  if (needsRelink(account)) {
    return (
      <UnderRow style={styles.status}>
        <PlaidComponent
          accountId={String(id)}
          reconnect
          accessibilityLabel={`Relink required for ${title}`}
          onClose={() => void refetchZelkWallet()}
        >
          <Row style={styles.relink}>
            <Icon token="warning-circle-regular" size="content-xs" color={warning} />
            <Label.Sm color={warning} style={{ flexShrink: 1 }}>
              Relink required
            </Label.Sm>
            <Icon token="caret-right-regular" size="content-xs" color={warning} />
          </Row>
        </PlaidComponent>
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

const styles = StyleSheet.create({
  status: { marginTop: -6, paddingBottom: 10 },
  relink: { gap: 4, minHeight: 28 },
});
