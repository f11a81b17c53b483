import { VENMO_BLUE } from '@app/shared/wallet/VenmoStatusRow';
import { Icon } from '@kit/icons/Icon';
import { LoadingRows } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useVenmoLinkingBenefits } from '../requests';

const DOTS = [
  { size: 8, opacity: 0.2 },
  { size: 10, opacity: 0.4 },
  { size: 12, opacity: 1 },
  { size: 10, opacity: 0.4 },
  { size: 8, opacity: 0.2 },
].map(({ size, opacity }, key) => ({ key, style: { width: size, height: size, opacity } }));

export const VenmoToZelkAnimation = () => (
  <Box aria-hidden flexDirection="row" alignItems="center" justifyContent="center" gap="between-sm" py="padding-5xl">
    <Box radius="radius-lg" style={[styles.tile, styles.venmo]}>
      <Icon token="logo-venmo-regular" size="content-2xl" color="visual/fixed/neutral/neutral-fixed-white" />
    </Box>
    {DOTS.map(({ key, style }) => (
      <Box key={key} radius="radius-max" bg="element/foreground/content/on-surface" style={style} />
    ))}
    <Box radius="radius-lg" bg="element/foreground/content/on-surface" style={styles.tile}>
      <Icon token="logo-regular" size="content-2xl" color="element/background/surface" />
    </Box>
  </Box>
);

export function VenmoBenefitsList() {
  const { cmsRecords, loading } = useVenmoLinkingBenefits();
  if (loading) return <LoadingRows />;
  return (
    <Box gap="between-xl">
      {cmsRecords.map(({ iconName, message }) => (
        <Box key={message} flexDirection="row" alignItems="center" gap="between-lg">
          <Icon token={iconName} size="content-md" />
          <Body.Md style={styles.message}>{message}</Body.Md>
        </Box>
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  tile: { width: 66, height: 66, alignItems: 'center', justifyContent: 'center' },
  venmo: { backgroundColor: VENMO_BLUE },
  message: { flex: 1 },
});
