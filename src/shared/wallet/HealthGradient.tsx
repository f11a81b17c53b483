import { RadialGradient, type RadialGradientProps } from '@kit/images/RadialGradient';
import { ThemeProvider } from '@kit/theme/ThemeProvider';

const LAGOON: RadialGradientProps['colorStops'] = [
  { offset: '0%', color: 'action/background/context' },
  { offset: '100%', color: 'visual/foreground/content/on-scrim-white' },
];

/** The ground of a health card that has no picture of its own, the same in light and dark. */
export const HealthGradient = ({ radius }: { radius: number }) => (
  <ThemeProvider colorOptions={{ context: 'pharmacy', mode: 'light' }}>
    <RadialGradient borderRadius={radius} centerX="96%" centerY="0%" radius="150%" colorStops={LAGOON} />
  </ThemeProvider>
);
