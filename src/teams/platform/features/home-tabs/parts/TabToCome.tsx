import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  icon: IconToken;
  title: string;
  text: string;
}

/** Says plainly that a tab has more to come, so that nobody looks for what isn't there. */
export function TabToCome({ icon, title, text }: Props) {
  return (
    <Box flex={1} alignItems="center" justifyContent="center" gap="between-lg" style={styles.place}>
      <Box
        alignItems="center"
        justifyContent="center"
        width="content-5xl"
        height="content-5xl"
        radius="radius-max"
        bg="element/background/container"
      >
        <Icon token={icon} size="icon-lg" />
      </Box>
      <Box gap="between-xs" style={styles.words}>
        <Heading.Sm style={styles.centred}>{title}</Heading.Sm>
        <Secondary.Sm style={styles.centred}>{text}</Secondary.Sm>
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  place: { minHeight: 280 },
  words: { maxWidth: 280 },
  centred: { textAlign: 'center' },
});
