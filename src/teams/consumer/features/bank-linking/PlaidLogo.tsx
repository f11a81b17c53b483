import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Body, Heading } from '@kit/typography/families';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

const quiet = 'element/foreground/content/on-surface-alternate';
const mark = 'action/foreground/content/secondary';

/** Names the partner beside whatever opens its kit. */
export const PlaidLogo = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Row style={[styles.row, style]} accessible aria-label="Powered by Plaid">
    <Body.Xs color={quiet}>Powered by</Body.Xs>
    <View style={styles.logo}>
      <Icon token="link-simple-bold" size="content-2xs" color={mark} />
      <Heading.Xxs color={mark} maxFontSizeMultiplier={1} style={styles.name}>
        Plaid
      </Heading.Xxs>
    </View>
  </Row>
);

const styles = StyleSheet.create({
  row: { gap: 4 },
  logo: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 16 },
  name: { fontSize: 12, lineHeight: 16 },
});
