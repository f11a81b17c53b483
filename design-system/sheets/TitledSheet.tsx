import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { Secondary } from '../screen/text';
import { Box } from '../styles/Box';
import { LAYOUT } from '../tokens/sizes';
import { Heading } from '../typography/families';
import type { SheetProps } from './core/types';
import { SheetPartial } from './SheetPartial';

export interface TitledSheetProps extends SheetProps {
  title?: string;
  description?: string;
  /** Adds a close button beside the title. */
  close?: () => void;
  /** Buttons that stay in view below the content, one under the other. */
  actions?: ReactNode;
}

/**
 * A `SheetPartial` with a title and buttons that stay where they are while its content scrolls. The description scrolls
 * along: with large text it can be taller than a small phone.
 */
export function TitledSheet({ title, description, close, actions, children, ...sheet }: TitledSheetProps) {
  const head = (title || close) && (
    <Box
      flexDirection="row"
      alignItems="flex-start"
      gap="between-md"
      style={[styles.head, description ? styles.aboveDescription : undefined]}
    >
      <Box flex={1}>
        {/* It stays in sight, so in large text it must leave room for what scrolls below it. */}
        <Heading.Md maxFontSizeMultiplier={1.75}>{title}</Heading.Md>
      </Box>
      {close && <ButtonIcon icon="x-bold" color="secondary" accessibilityLabel="Close" onPress={close} />}
    </Box>
  );
  const rail = actions && (
    <Box gap="between-sm" style={styles.actions}>
      {actions}
    </Box>
  );
  return (
    <SheetPartial accessibilityLabel={title} head={head} actionRails={rail} {...sheet}>
      <Box gap="between-lg">
        <Secondary.Sm>{description}</Secondary.Sm>
        {children}
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  head: { paddingTop: 8, paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 16 },
  aboveDescription: { paddingBottom: 4 },
  actions: {
    paddingTop: LAYOUT.rail['inset-top-horizontal'],
    paddingHorizontal: LAYOUT.body['margin-standard'],
    paddingBottom: LAYOUT.rail['inset-bottom-horizontal'],
  },
});
