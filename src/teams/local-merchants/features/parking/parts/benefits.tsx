import { Link } from '@app/shared/links/Link';
import { convertIntegerToSuperscript } from '@core/services/text/superscript';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Paragraph } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface BenefitTileProps {
  icon?: IconToken;
  title: string;
  subtitle: string;
}

export const BenefitTile = ({ icon = 'zelk-points-fill', title, subtitle }: BenefitTileProps) => (
  <Box radius="radius-md" borderWidth="stroke-xs" borderColor="element/foreground/contour/divider" style={styles.tile}>
    <Box bg="action/background/context-container" style={styles.tint} />
    <Icon token={icon} size="content-md" color="action/foreground/content/context" />
    <View style={styles.texts}>
      <Body.Sm weight="emphasis">{title}</Body.Sm>
      <Paragraph.Md color={SECONDARY_COLOR}>{subtitle}</Paragraph.Md>
    </View>
  </Box>
);

/** The footnote of the first benefit. */
export const MetropolisAndZelkTerms = () => (
  <Link as={Body.Sm} href="/terms/metropolis">
    {`${convertIntegerToSuperscript(1)}Zelk Parking Terms and Conditions`}
  </Link>
);

export const ZelkRewardsProgramTerms = () => (
  <Body.Sm>
    {'See terms for the\u00A0'}
    <Link as={Body.Sm} href="/terms">
      Zelk Rewards program
    </Link>
    , plus partner offers and redemption details.
  </Body.Sm>
);

const styles = StyleSheet.create({
  tile: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 14, overflow: 'hidden' },
  tint: { ...StyleSheet.absoluteFill, opacity: 0.2 },
  texts: { flex: 1 },
});
