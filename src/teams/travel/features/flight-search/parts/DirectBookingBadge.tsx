/*
 * Draws a small badge from the direct booking content, either as a pill with icon and label or as
 * an icon alone. Until the content gives a label, it draws nothing.
 */
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useDirectBookQuery } from '../content';

/** Marks an offer that the airline itself sells. */
export function DirectBookingBadge({
  type = 'accent',
  iconOnly = false,
}: {
  type?: 'accent' | 'plain';
  iconOnly?: boolean;
}) {
  // No airline name is needed, as only the label and icon are read and the hook returns those
  // unfilled.
  const { badgeLabel, icon } = useDirectBookQuery('');
  if (!badgeLabel) return null;
  // Comes after the label check, so even the bare icon waits for the content.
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
      <Label.Xs color="action/foreground/content/context" style={{ flexShrink: 1 }}>
        {badgeLabel}
      </Label.Xs>
    </Box>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 100,
  },
});
