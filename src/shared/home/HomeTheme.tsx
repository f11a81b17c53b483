import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';

/** Resident screens draw in the "home" colors. */
export const HomeTheme = ({ children }: { children: ReactNode }) => (
  <ThemeProvider colorOptions={{ context: 'home' }}>{children}</ThemeProvider>
);
