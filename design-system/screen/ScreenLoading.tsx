import { useEffect, useState } from 'react';
import { LoaderTripleDot } from '../controls/steppers/LoaderTripleDot';
import { Box } from '../styles/Box';

const SPINNER_DELAY_MS = 200;

/** Fills a screen whose shape isn't known yet. The dots are delayed so that a fast load doesn't flash them. */
export function ScreenLoading({ isTransparent = false }) {
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), SPINNER_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Box
      flex={1}
      alignItems="center"
      justifyContent="center"
      bg={isTransparent ? undefined : 'element/background/section'}
    >
      {isSlow && <LoaderTripleDot color="element/foreground/content/on-surface" size="medium" />}
    </Box>
  );
}
