import { SegmentEventType, trackEvent } from '@core/services/analytics/session-analytics';
import { Box } from '@kit/styles/Box';
import { Header } from '@kit/surfaces/headers/Header';
import { Paragraph } from '@kit/typography/families';
import { useEffect } from 'react';
import type { FallbackProps } from './ErrorBoundary';

interface Props extends Partial<FallbackProps> {
  /** The screen that it stands for. */
  screen?: string;
}

/** Stands in for a whole screen that could not be drawn; the way back is its header's. */
export function FallbackScreen({ screen }: Props) {
  useEffect(() => {
    trackEvent(SegmentEventType.ERROR_BOUNDARY, { screen, context: 'Travel' });
  }, [screen]);

  return (
    <Box flex={1} bg="element/background/section">
      <Header />
      <Box flex={1} alignItems="center" justifyContent="center" gap="between-2xs">
        <Paragraph.Sm color="element/foreground/content/on-surface-alternate">Something went wrong.</Paragraph.Sm>
        <Paragraph.Sm color="element/foreground/content/on-surface-alternate">Please try again later.</Paragraph.Sm>
      </Box>
    </Box>
  );
}
