import { CARD_RATIO } from '@app/shared/wallet/CardFace';
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { RadialGradient, type RadialGradientProps } from '@kit/images/RadialGradient';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';

const ON_CARD = 'visual/foreground/content/on-scrim-black';

const GREEN: RadialGradientProps['colorStops'] = [
  { offset: '0%', color: 'visual/accent/accent-success' },
  { offset: '45%', color: 'visual/brand/alt/zelk-juniper' },
  { offset: '100%', color: 'visual/foreground/content/on-scrim-white' },
];

/** The Zelk Cash slide of the wallet's carousel. */
export const ZelkCashFace = () => (
  <View accessible role="img" aria-label="Zelk Cash" style={styles.card}>
    <RadialGradient borderRadius={16} centerX="96%" centerY="0%" radius="140%" colorStops={GREEN} />
    <Row justifyContent="space-between">
      <Logo color={ON_CARD} size={22} />
      <Icon token="dollar-cards-fill" size="content-md" color={ON_CARD} />
    </Row>
    <Strong.Lg color={ON_CARD} maxFontSizeMultiplier={1.3}>
      Zelk Cash
    </Strong.Lg>
  </View>
);

const styles = StyleSheet.create({
  card: { aspectRatio: CARD_RATIO, padding: 20, borderRadius: 16, overflow: 'hidden', justifyContent: 'space-between' },
});
