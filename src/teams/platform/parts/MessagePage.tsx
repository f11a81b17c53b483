import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

interface Props {
  icon: IconToken;
  title: string;
  text?: string;
  /** Buttons, the one that helps most first. */
  children?: ReactNode;
  testID?: string;
}

/** A whole screen that says one thing and offers the way on. */
export function MessagePage({ icon, title, text, children, testID }: Props) {
  return (
    <Box
      testID={testID}
      flex={1}
      alignItems="center"
      justifyContent="center"
      gap="between-xl"
      p="padding-7xl"
      bg="element/background/section"
    >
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
        <Heading.Md style={styles.centred}>{title}</Heading.Md>
        {text && (
          <Paragraph.Md style={styles.centred} color="element/foreground/content/on-surface-alternate">
            {text}
          </Paragraph.Md>
        )}
      </Box>
      {children && (
        <Box gap="between-sm" style={styles.words}>
          {children}
        </Box>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  words: { width: '100%', maxWidth: 320 },
  centred: { textAlign: 'center' },
});
