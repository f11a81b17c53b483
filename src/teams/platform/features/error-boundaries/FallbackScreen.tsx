import { SegmentEventType, trackEvent } from '@core/services/analytics/session-analytics';
import { PageFrame } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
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
    <PageFrame>
      <Box flex={1} alignItems="center" justifyContent="center" gap="between-2xs">
        <Secondary.Sm>Something went wrong.</Secondary.Sm>
        <Secondary.Sm>Please try again later.</Secondary.Sm>
      </Box>
    </PageFrame>
  );
}
