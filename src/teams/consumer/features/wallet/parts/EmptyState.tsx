import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  icon: IconToken;
  title: string;
  text: string;
  action: string;
  onPress: () => void;
}

/** A part of the wallet that holds nothing yet, and what to do about it; or one that could not be read. */
export const EmptyState = ({ icon, title, text, action, onPress }: Props) => (
  <Box alignItems="center" gap="between-sm" p="padding-3xl" bg="element/background/container" radius="radius-lg">
    <Thumbnail icon={icon} backgroundColor="element/background/surface" />
    <Heading.Xs style={styles.centred}>{title}</Heading.Xs>
    <Paragraph.Sm color="element/foreground/content/on-surface-alternate" style={styles.centred}>
      {text}
    </Paragraph.Sm>
    <Button content={action} size="small" onPress={onPress} style={styles.button} />
  </Box>
);

const styles = StyleSheet.create({ centred: { textAlign: 'center' }, button: { alignSelf: 'center', marginTop: 4 } });
