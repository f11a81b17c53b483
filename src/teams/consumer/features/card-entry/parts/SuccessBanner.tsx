import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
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
    <Heading.Xs style={styles.text}>You're earning rewards on this card</Heading.Xs>
  </Box>
);

const styles = StyleSheet.create({ text: { flex: 1 } });
