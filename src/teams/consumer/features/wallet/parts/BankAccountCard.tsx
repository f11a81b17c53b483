import { needsRelink } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { maskLastFour } from '@core/services/format/account-number';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { View } from 'react-native';
import { VerificationBadge } from './VerificationBadge';

interface Props {
  account: WalletBankAccount;
  onPress: () => void;
}

export function BankAccountCard({ account, onPress }: Props) {
  const styles = useThemedStyles(sheet);
  const { name, achAccount, defaultAccount } = account;
  const isWidestText = useIsWidestText();
  return (
    <PressTarget onPress={onPress} style={styles.container} pressedStyle={{ opacity: 0.7 }}>
      <View style={styles.row}>
        {!isWidestText && <Thumbnail icon="bank-regular" backgroundColor="element/background/surface" />}
        <View style={styles.heading}>
          <View style={styles.line}>
            <Strong.Xs numberOfLines={1} style={styles.name}>
              {name}
            </Strong.Xs>
            {defaultAccount && (
              <View style={styles.helper}>
                <Label.Xs color={SECONDARY_COLOR}>Default</Label.Xs>
              </View>
            )}
          </View>
          <Secondary.Sm mode="mono">{maskLastFour(achAccount)}</Secondary.Sm>
          {needsRelink(account) ? (
            <Label.Sm color="validation/foreground/content/warning">Relink required</Label.Sm>
          ) : (
            <VerificationBadge account={account} />
          )}
        </View>
        <Icon token="three-dot-horizontal-regular" size="content-sm" />
      </View>
    </PressTarget>
  );
}

const sheet = createThemedStyleSheet({
  container: {
    width: '100%',
    gap: 16,
    borderRadius: 16,
    backgroundColor: 'theme:element/background/container',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  heading: { flex: 1, gap: 4, alignItems: 'flex-start', flexShrink: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, maxWidth: '100%' },
  name: { flexShrink: 1 },
  helper: {
    flexDirection: 'row',
    borderRadius: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    backgroundColor: 'theme:element/background/surface',
  },
});
