import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

/** What went wrong with a whole form; spoken as soon as it appears. */
export const FormNotice = ({ text }: { text: string }) => (
  <Box
    flexDirection="row"
    gap="between-sm"
    bg="validation/background/error-container"
    radius="radius-md"
    p="padding-xl"
  >
    <Icon token="warning-circle-fill" color="validation/foreground/content/error" />
    <Paragraph.Sm role="alert" style={styles.text}>
      {text}
    </Paragraph.Sm>
  </Box>
);

const styles = StyleSheet.create({ text: { flex: 1 } });
