import { Page, PageFrame, type PageFrameProps, type PageProps } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions } from 'react-native';

/** The ground of the order screens, down to the top 4/9 of the window. */
export function FitnessLinearGradient() {
  const { height } = useWindowDimensions();
  const { backgroundFitness, backgroundPrimary } = useZelkTheme();
  return (
    <LinearGradient
      pointerEvents="none"
      colors={[backgroundFitness, backgroundPrimary]}
      style={[styles.gradient, { height: height - height / 1.8 }]}
    />
  );
}

const Ground = ({ children }: Pick<PageFrameProps, 'children'>) => (
  <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
    <Box flex={1} bg="element/background/section">
      <FitnessLinearGradient />
      {children}
    </Box>
  </ThemeProvider>
);

export const GradientPage = (props: PageProps) => (
  <Ground>
    <Page isTransparent {...props} />
  </Ground>
);

/** For a list that scrolls by itself. */
export const GradientPageFrame = (props: PageFrameProps) => (
  <Ground>
    <PageFrame isTransparent {...props} />
  </Ground>
);

const styles = StyleSheet.create({ gradient: { position: 'absolute', top: 0, left: 0, right: 0 } });
