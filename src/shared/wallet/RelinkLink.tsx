import { PlaidComponent } from '@app/shared/bank-linking/PlaidComponent';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { displayMethod } from './method-display';

const warning = 'validation/foreground/content/warning';

/** For a bank account whose bank wants the member to sign in again. */
export function RelinkLink({ account }: { account: WalletBankAccount }) {
  const { refetchZelkWallet } = useWallet();
  return (
    <PlaidComponent
      accountId={String(account.id)}
      reconnect
      accessibilityLabel={`Relink required for ${displayMethod(account).title}`}
      onClose={refetchZelkWallet}
    >
      <Row style={styles.relink}>
        <Icon token="warning-circle-regular" size="content-xs" color={warning} />
        <Label.Sm color={warning} style={{ flexShrink: 1 }}>
          Relink required
        </Label.Sm>
        <Icon token="caret-right-regular" size="content-xs" color={warning} />
      </Row>
    </PlaidComponent>
  );
}

/** For what will draw on the account by itself: an autopay, or a payment for a later day. */
export const RelinkNotice = ({ account }: { account?: WalletAccount }) =>
  checkIsBankAccount(account) &&
  needsRelink(account) && (
    <NotificationBanner
      type="warning"
      description="Your bank needs you to sign in again. Until you do, payments from this account may not go through."
    >
      <RelinkLink account={account} />
    </NotificationBanner>
  );

const styles = StyleSheet.create({ relink: { gap: 4, minHeight: 28 } });
