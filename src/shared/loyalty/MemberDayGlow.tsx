import { RadialGradient } from '@kit/images/RadialGradient';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

const GLOW = [
  { offset: '0%', color: 'visual/fixed/context/context-fixed-muted', opacity: 0.9 },
  { offset: '100%', color: 'visual/fixed/context/context-fixed-muted', opacity: 0 },
] as const;

/** The ground of a member-day poster. It fills its parent, in the member day's context. */
export const MemberDayGlow = () => (
  <Box aria-hidden bg="visual/fixed/context/context-fixed-deep" style={StyleSheet.absoluteFill}>
    <RadialGradient colorStops={[...GLOW]} centerX="85%" centerY="0%" radius="75%" borderRadius={0} />
  </Box>
);
