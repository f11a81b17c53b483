import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { Icon } from '@kit/icons/Icon';
import ZelkIcon from '@kit/icons/ZelkIcon';
import { CoreImage } from '@kit/images/CoreImage';
import { SplitRow } from '@kit/layout/SplitRow';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

const STATUS_COLOR = 'element/foreground/content/on-surface-status';
const OUTLINE = 'element/foreground/contour/outline-alternate';
const MAX_TEXT_SCALE = 1.5;
/** With the gap beside it. */
const ICON_WIDTH = 60;

interface Partner {
  partnerName: string;
  partnerId?: string;
  derizIconName?: string;
  partnerIconUrl?: string;
}

interface Props extends Partner {
  costCents: Cents;
  creditCents: Cents;
}

/** An amount of Zelk Cash turning into a partner's credit. */
export function ConversionDisplay({ costCents, creditCents, ...partner }: Props) {
  return (
    <ThemeProvider colorOptions={{ context: 'home' }}>
      <Box p="padding-3xl" gap="between-2xs" radius="radius-lg" borderWidth="stroke-sm" borderColor={OUTLINE}>
        <Side icon={<Icon token="dollar-cards-fill" color={STATUS_COLOR} />} label="Zelk Cash" cents={costCents} />
        <Box alignItems="center" justifyContent="center">
          <Box bg={OUTLINE} style={styles.divider} />
          <Box
            w="content-lg"
            h="content-lg"
            alignItems="center"
            justifyContent="center"
            radius="radius-max"
            borderWidth="stroke-sm"
            borderColor={OUTLINE}
            bg="element/background/container-lowest"
          >
            <Icon token="arrow-down-regular" size="content-xs" />
          </Box>
        </Box>
        <Side icon={<PartnerIcon {...partner} />} label={`${partner.partnerName} credit`} cents={creditCents} />
      </Box>
    </ThemeProvider>
  );
}

const Side = ({ icon, label, cents }: { icon: ReactNode; label: string; cents: Cents }) => (
  <SplitRow
    isOneStop
    edges={ICON_WIDTH}
    style={styles.side}
    end={
      <Strong.Md tabular maxFontSizeMultiplier={MAX_TEXT_SCALE}>
        {formatCents(cents)}
      </Strong.Md>
    }
  >
    <Box flexDirection="row" alignItems="center" gap="between-md">
      <Box
        w="content-3xl"
        h="content-3xl"
        alignItems="center"
        justifyContent="center"
        radius="radius-md"
        bg="element/background/container-low"
      >
        {icon}
      </Box>
      <Label.Md maxFontSizeMultiplier={MAX_TEXT_SCALE} style={styles.label}>
        {label}
      </Label.Md>
    </Box>
  </SplitRow>
);

function PartnerIcon({ partnerId, derizIconName, partnerIconUrl }: Omit<Partner, 'partnerName'>) {
  const { walgreens } = useZelkTheme();
  if (partnerId === 'lyft') return <LyftLogo />;
  if (partnerId === 'walgreens') return <ZelkIcon name="logo-walgreens-regular" size={24} color={walgreens} />;
  if (partnerId === 'equinox') return <Icon token="dumbell-fill" />;
  if (derizIconName) return <Icon token={derizIconName} color={STATUS_COLOR} />;
  if (!partnerIconUrl) return <Icon token="star-fill" color={STATUS_COLOR} />;
  return <CoreImage source={{ uri: partnerIconUrl }} resizeMode="contain" style={styles.image} />;
}

/** The partner's name set as a mark, 24 points wide. */
function LyftLogo() {
  const { velloraAccent } = useZelkTheme();
  return (
    <Text aria-hidden allowFontScaling={false} style={[styles.wordmark, { color: velloraAccent }]}>
      lyft
    </Text>
  );
}

const styles = StyleSheet.create({
  divider: { position: 'absolute', left: 0, right: 0, height: 1 },
  side: { columnGap: 12 },
  label: { flex: 1 },
  image: { width: 24, height: 24 },
  wordmark: { fontFamily: FONT.semibold, fontSize: 17, letterSpacing: -0.5 },
});
