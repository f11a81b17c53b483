import { CARD_RATIO, CardFace } from '@app/shared/wallet/CardFace';
import { HealthGradient } from '@app/shared/wallet/HealthGradient';
import { useUser } from '@core/features/user/use-user';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';

const ON_CARD = 'visual/foreground/content/on-scrim-black';

/** The HSA/FSA slide of the wallet's carousel: the member's health card, or a picture until one is linked. */
export function HealthFace() {
  const [card] = useWallet().hsaFsaCards;
  const { fullName } = useUser();
  if (card) return <CardFace card={card} holder={fullName} />;
  return (
    <View accessible role="img" aria-label="HSA/FSA" style={styles.card}>
      <HealthGradient radius={16} />
      <Row justifyContent="space-between">
        <Logo color={ON_CARD} size={22} />
        <Icon token="first-aid-fill" size="content-md" color={ON_CARD} />
      </Row>
      <Strong.Lg color={ON_CARD} maxFontSizeMultiplier={1.3}>
        HSA/FSA
      </Strong.Lg>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { aspectRatio: CARD_RATIO, padding: 20, borderRadius: 16, overflow: 'hidden', justifyContent: 'space-between' },
});
