/*
 * Draws a warning box with the text that belongs to a moderation status. The box and icon are
 * drawn for whatever status is passed, so the caller decides which posts get a banner.
 */
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

const REMOVED = 'Your post was flagged and removed from all resident feeds';
/**
 * Both statuses read the same to the author, whether or not the flag came from AI.
 */
const TEXTS: Record<string, string> = { flagged: REMOVED, flagged_by_ai: REMOVED };

/** Tells authors that moderation has removed their post. */
export const FlaggedPostBanner = ({ status }: { status: string }) => (
  <Box gap="between-sm" p="padding-xl" bg="validation/background/error-container" radius="radius-md" style={styles.row}>
    <Icon token="warning-circle-regular" size="content-md" color="validation/foreground/content/on-error-container" />
    <Strong.Xxs color="validation/foreground/content/on-error-container" style={styles.text}>
      {ownValue(TEXTS, status)}
    </Strong.Xxs>
  </Box>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' }, text: { flex: 1 } });
