import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';

const PATIENCE_MS = 200;

/** Holds a screen's place while it loads. Most arrive before the dots would show. */
export function ScreenLoading() {
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Box flex={1} alignItems="center" justifyContent="center" bg="element/background/section">
      {isSlow && <LoaderTripleDot color="element/foreground/content/on-surface" size="medium" />}
    </Box>
  );
}
