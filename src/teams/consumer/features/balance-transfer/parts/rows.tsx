import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet } from 'react-native';
import { getInstitutionIconUrl } from '../rules';

const OUTLINE = 'element/foreground/contour/outline-alternate';

export const CreditorInstitutionIcon = ({ institutionName }: { institutionName?: string }) => (
  <Box aria-hidden>
    <CoreImage source={{ uri: getInstitutionIconUrl(institutionName) }} resizeMode="contain" style={styles.icon} />
  </Box>
);

interface CardSummaryProps {
  imageUrl?: string;
  title?: string;
  last4?: string;
  institutionName?: string;
}

export const CardSummaryRow = ({ imageUrl, title, last4, institutionName }: CardSummaryProps) => (
  <Row accessible style={styles.card}>
    {imageUrl ? (
      <Box aria-hidden>
        <CoreImage source={{ uri: imageUrl }} resizeMode="cover" style={styles.art} />
      </Box>
    ) : null}
    {institutionName ? <CreditorInstitutionIcon institutionName={institutionName} /> : null}
    <Box flex={1}>
      <Strong.Xs>{title}</Strong.Xs>
      {last4 ? <Secondary.Sm mask>•••• {last4}</Secondary.Sm> : null}
    </Box>
  </Row>
);

export const FromToDivider = () => (
  <Box flexDirection="row" alignItems="center">
    <Box flex={1} bg={OUTLINE} style={styles.line} />
    <Box
      accessible
      role="img"
      aria-label="to"
      bg="element/background/surface"
      borderColor={OUTLINE}
      radius="radius-max"
      style={styles.circle}
    >
      <Icon token="arrow-down-regular" size="content-sm" />
    </Box>
    <Box flex={1} bg={OUTLINE} style={styles.line} />
  </Box>
);

export const AmountRow = ({ label, value, isLoading }: { label: string; value?: string; isLoading?: boolean }) => (
  <Row accessible={!isLoading} justifyContent="space-between" style={styles.amount}>
    <Body.Md style={[styles.label, { minWidth: useWordsWidth() }]}>{label}</Body.Md>
    {isLoading ? (
      <Skeleton width={80} height={20} borderRadius={6} />
    ) : (
      <Strong.Xxs mask tabular>
        {value ?? '—'}
      </Strong.Xxs>
    )}
  </Row>
);

const styles = StyleSheet.create({
  icon: { width: 40, height: 31 },
  art: { width: 48, height: 31, borderRadius: 4, overflow: 'hidden' },
  card: { gap: 12 },
  /** With larger text, the amount goes below. */
  amount: { flexWrap: 'wrap', columnGap: 12 },
  label: { flex: 1 },
  line: { height: 1 },
  circle: { width: 28, height: 28, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
