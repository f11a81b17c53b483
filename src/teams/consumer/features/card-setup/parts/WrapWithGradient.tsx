import { getCardProductGradientConfig } from '@core/features/zelk-card/products';
import { GradientDrawing } from '@kit/images/GradientDrawing';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';

/** Fills its parent. Make it the first child, and give a `Page` over it `isTransparent`. */
export function CardProductGradientBackground({ cardProductOrId }: { cardProductOrId?: string }) {
  const id = useId();
  const config = getCardProductGradientConfig(cardProductOrId);
  if (!config) return null;
  const { backgroundColor, ...gradient } = config;
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor }]}>
      <GradientDrawing id={`card-gradient${id}`} {...gradient} />
    </View>
  );
}

interface Props {
  isOnboarding: boolean;
  cardProductOrId?: string;
  withView?: boolean;
  children: ReactNode;
}

export function WrapWithGradient({ isOnboarding, cardProductOrId, withView = false, children }: Props) {
  if (!isOnboarding) return children;
  const content = (
    <>
      <CardProductGradientBackground cardProductOrId={cardProductOrId} />
      {children}
    </>
  );
  return (
    <ThemeProvider colorOptions={{ mode: 'dark' }}>
      <ZelkSystemBars />
      {withView ? <View style={styles.fill}>{content}</View> : content}
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
