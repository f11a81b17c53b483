import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';

/** The card at the top of a rewards page. Its contents are drawn in the opposite color mode. */
export function InverseCard({ testID, children }: { testID?: string; children: ReactNode }) {
  const { type } = useZelkTheme();
  return (
    <ThemeProvider colorOptions={{ mode: type === 'dark' ? 'light' : 'dark' }}>
      <Box testID={testID} bg="element/background/surface" radius="radius-xl" p="padding-4xl" gap="between-lg">
        {children}
      </Box>
    </ThemeProvider>
  );
}
