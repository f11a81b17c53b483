import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export type StepperSize = 'sm' | 'md' | 'lg';

const SIZES: Record<StepperSize, { outer: number; middle: number; inner: number }> = {
  sm: { outer: 8, middle: 6, inner: 4 },
  md: { outer: 12, middle: 8, inner: 4 },
  lg: { outer: 16, middle: 12, inner: 8 },
};
export const getSizes = (size?: string) => SIZES[size as StepperSize] ?? SIZES.md;
export const STEPPER_OUTER_CIRCLE_SIZE = SIZES.md.outer;

interface DotProps {
  size?: StepperSize;
  active?: boolean;
  hide?: boolean;
}

const circle = (diameter: number, backgroundColor: string) => ({
  width: diameter,
  height: diameter,
  borderRadius: diameter / 2,
  backgroundColor,
  alignItems: 'center' as const,
  justifyContent: 'center' as const,
});

export function StepperDot({ size, active = false, hide = false }: DotProps) {
  const { color } = useZelkTheme().newTheme;
  const { outer, middle, inner } = getSizes(size);
  const context = color['action/foreground/content/context'];
  return (
    <View style={circle(outer, hide ? 'transparent' : context)}>
      <View style={circle(middle, hide ? 'transparent' : color['element/background/surface'])}>
        <View style={circle(inner, active && !hide ? context : 'transparent')} />
      </View>
    </View>
  );
}

export function StepperLine({ size, hide = false }: DotProps) {
  const context = useZelkTheme().newTheme.color['action/foreground/content/context'];
  const marginLeft = getSizes(size).outer / 2 - 1;
  return <View style={[styles.line, { marginLeft, backgroundColor: hide ? 'transparent' : context }]} />;
}

export const StepperDotAndLine = ({ steps, ...dot }: DotProps & { steps: number }) => (
  <View style={styles.dots}>
    {Array.from({ length: steps }, (_, index) => (
      <View key={index} style={index > 0 && styles.step}>
        {index > 0 && <StepperLine {...dot} />}
        <StepperDot {...dot} />
      </View>
    ))}
  </View>
);

/** The stops of a route beside dots that a line joins. */
export function Stepper({ children, ...dot }: DotProps & { children: ReactNode }) {
  const steps = Children.toArray(children);
  if (steps.length < 2) return null;
  return (
    <View style={styles.row}>
      <StepperDotAndLine {...dot} steps={steps.length} />
      <View style={styles.content}>{steps}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%' },
  content: { flex: 1 },
  dots: { paddingRight: 12, paddingVertical: 20, alignItems: 'flex-start' },
  step: { flex: 1 },
  line: { width: 2, flex: 1 },
});
