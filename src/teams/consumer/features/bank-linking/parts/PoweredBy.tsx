import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

const mark = 'action/foreground/content/secondary';

interface Props {
  partner: string;
  icon: IconToken;
  style?: StyleProp<ViewStyle>;
}

/** Names a partner beside whatever opens its kit. */
export const PoweredBy = ({ partner, icon, style }: Props) => (
  <Row style={[styles.row, style]} aria-label={`Powered by ${partner}`}>
    <Secondary.Xs>Powered by</Secondary.Xs>
    <View style={styles.logo}>
      <Icon token={icon} size="content-2xs" color={mark} />
      <Strong.Xxs color={mark} maxFontSizeMultiplier={1} style={styles.name}>
        {partner}
      </Strong.Xxs>
    </View>
  </Row>
);

const styles = StyleSheet.create({
  row: { gap: 4 },
  logo: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 16 },
  name: { fontSize: getAdjustedFontSize(12, 1), lineHeight: 16 },
});
