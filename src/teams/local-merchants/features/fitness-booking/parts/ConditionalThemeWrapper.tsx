import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';

interface Props {
  useVelloraTheming: boolean;
  children: ReactNode;
}

/** Gives a free member-day class the event's colors. */
export const ConditionalThemeWrapper = ({ useVelloraTheming, children }: Props) =>
  useVelloraTheming ? <ThemeProvider colorOptions={{ context: 'vellora' }}>{children}</ThemeProvider> : children;
