import { isVerificationPending } from '@app/shared/bank-linking/rules';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const warning = 'validation/foreground/content/warning';
const NEEDED = { icon: 'warning-circle-fill', text: 'Verification needed', color: warning } as const;
const PENDING = { icon: 'hourglass-bold', text: 'Pending verification', color: warning } as const;
const VERIFIED = {
  icon: 'check-circle-fill',
  text: 'Verified',
  color: 'validation/foreground/content/success',
} as const;

function badgeOf(account: WalletBankAccount) {
  if (account.verificationStatus === 'VERIFIED') return VERIFIED;
  return isVerificationPending(account) ? PENDING : NEEDED;
}

export function VerificationBadge({ account }: { account: WalletBankAccount }) {
  const { icon, text, color } = badgeOf(account);
  return (
    <Row style={styles.badge}>
      <Icon token={icon} size="content-2xs" color={color} />
      <Label.Sm color={color} style={{ flexShrink: 1 }}>
        {text}
      </Label.Sm>
    </Row>
  );
}

const styles = StyleSheet.create({ badge: { gap: 4 } });
