import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useDirectBookQuery } from '../content';

interface CarrierImageProps {
  url?: string;
  width: number;
  height: number;
  backgroundColor?: string;
}

const LIGHT_BACKGROUND = '#FFFFFF';

/** An airline's logo. Logos are drawn for a light background, so the box is light in dark mode too. */
export const CarrierImage = withErrorBoundary(
  ({ url, width, height, backgroundColor = LIGHT_BACKGROUND }: CarrierImageProps) => (
    <View style={[styles.logo, { backgroundColor }]}>
      <CoreImage source={url ? { uri: url } : undefined} style={{ width, height }} alt="" />
    </View>
  ),
  () => <View />,
);

/** Marks an offer that the airline itself sells. */
export function DirectBookingBadge({
  type = 'accent',
  iconOnly = false,
}: {
  type?: 'accent' | 'plain';
  iconOnly?: boolean;
}) {
  const { badgeLabel, icon } = useDirectBookQuery('');
  if (!badgeLabel) return null;
  if (iconOnly) return <Icon token="lightning-fill" size="content-xs" color="action/foreground/content/context" />;
  return (
    <Box
      bg={
        type === 'accent'
          ? 'action/background/context-container'
          : 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-200'
      }
      style={styles.badge}
    >
      {icon && <Icon token={icon} size="content-2xs" color="action/foreground/content/context" />}
      <Label.Xs color="action/foreground/content/context">{badgeLabel}</Label.Xs>
    </Box>
  );
}

const styles = StyleSheet.create({
  logo: { padding: 4, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 100,
  },
});
