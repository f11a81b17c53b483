import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

export const PlaceholderCard = ({ title, text, children }: { title: string; text: string; children?: ReactNode }) => (
  <Box
    gap="between-xs"
    p="padding-3xl"
    radius="radius-md"
    bg="element/background/container-lowest"
    borderColor="element/foreground/contour/outline-alternate"
    style={styles.card}
  >
    <Strong.Xs>{title}</Strong.Xs>
    <Secondary.Sm>{text}</Secondary.Sm>
    {children}
  </Box>
);

const styles = StyleSheet.create({ card: { minHeight: 112, justifyContent: 'center', borderWidth: 1 } });
