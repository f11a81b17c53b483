/*
 * Fetches the notice for one variant and shows it as a centred row with an icon.
 */
import { useContentQuery } from '@core/services/content/use-content-query';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { FULL_WIDTH_BANNER_QUERY } from '../requests';

/** A notice that editors can switch on. */
export function FullWidthBanner({ variant }: { variant?: string }) {
  // Without a variant no request is sent, so there is no banner either.
  const banner = useContentQuery(FULL_WIDTH_BANNER_QUERY, { variables: { variant }, skip: !variant }).data
    ?.fullWidthBanner;
  // Text alone isn't enough: the switch must be on too. Loading and failure also end here, so the
  // banner simply stays away.
  if (!banner?.body || !banner.showBanner) return null;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="between-sm"
      p="padding-4xl"
      bg="action/background/primary-container"
    >
      <Icon token="info-bold" size="content-xs" color={SECONDARY_COLOR} />
      <Secondary.Sm style={styles.body}>{banner.body}</Secondary.Sm>
    </Box>
  );
}

/**
 * Lets long text wrap beside the icon instead of overflowing the row.
 */
const styles = StyleSheet.create({ body: { flexShrink: 1 } });
