import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { formatAccountName } from '@core/services/format/account-number';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

const COPY = { title: 'Paying off housing charges within 24 hrs via:' };

const TONES = {
  default: 'element/foreground/content/on-surface-alternate',
  warning: 'validation/foreground/content/on-warning-container',
  error: 'validation/foreground/content/error',
} as const satisfies Record<string, ColorToken>;

interface Props {
  card: Pick<WalletCreditCard, 'alias' | 'cardNumberLastFour'>;
  account: Pick<WalletBankAccount, 'name' | 'achAccount'>;
  tone?: keyof typeof TONES;
  status?: string;
  connectorColor: ColorToken;
}

function Row({ icon, name, lastFour }: { icon: IconToken; name: string; lastFour: string }) {
  return (
    <View style={styles.row}>
      <Thumbnail size="sm" icon={icon} />
      <Label.Md style={styles.name}>{formatAccountName(name, lastFour)}</Label.Md>
    </View>
  );
}

/** Which bank account pays off what the program's card is charged for a home. */
export function ZelkCardToBankPayoffSection({ card, account, tone = 'default', status, connectorColor }: Props) {
  const { title } = useHousingCopyFor('shared.zelkCardPayoff', COPY);
  return (
    <View style={styles.section}>
      <Label.Sm color={SECONDARY_COLOR}>{title}</Label.Sm>
      <View>
        <Row icon="credit-card-regular" name={card.alias || 'Zelk Card'} lastFour={card.cardNumberLastFour} />
        <View style={styles.below}>
          <Box borderColor={connectorColor} style={styles.connector} />
          <Row icon="bank-regular" name={account.name} lastFour={account.achAccount} />
        </View>
      </View>
      {status && <Body.Sm color={TONES[tone]}>{status}</Body.Sm>}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12, paddingVertical: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  name: { flexShrink: 1 },
  below: { flexDirection: 'row' },
  /** Down from the card's tile and across to the bank's. */
  connector: {
    width: 18,
    height: 28,
    marginLeft: 16,
    marginRight: 6,
    borderLeftWidth: 1,
    borderBottomWidth: 1,
    borderBottomLeftRadius: 8,
  },
});
