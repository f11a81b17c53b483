/*
 * A fixed banner with a check mark that tells the member their card earns rewards.
 */
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

export const SuccessBanner = () => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-sm"
    bg="validation/background/success-container"
    radius="radius-md"
    p="padding-xl"
  >
    <Icon token="check-circle-fill" size="content-md" color="validation/foreground/content/success" />
    <Strong.Xs style={styles.text}>You're earning rewards on this card</Strong.Xs>
  </Box>
);

/**
 * Gives the text the width beside the icon, so that it wraps inside the banner.
 */
const styles = StyleSheet.create({ text: { flex: 1 } });
