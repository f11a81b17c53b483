import { Box } from '@kit/styles/Box';
import { Header } from '@kit/surfaces/headers/Header';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import type { ReactNode } from 'react';

interface Props {
  title: string;
  /** Fills what the header leaves free; it scrolls by itself. */
  children: ReactNode;
  testID?: string;
}

/** A screen of the team's own. */
export function ToolPage({ title, children, testID }: Props) {
  return (
    <Box testID={testID} flex={1} bg="element/background/section">
      <Header title={title} />
      <SafeArea edges={['bottom']}>{children}</SafeArea>
    </Box>
  );
}
