import type { ReactNode } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/CoreTypography';

export interface BlockProps extends ViewProps {
  /** Text above the block. */
  label?: string;
  labelIcon?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const RADIUS = 16;

/** Groups the rows of a settings-like screen under a label. */
export function Block({ label, labelIcon, style, children, ...view }: BlockProps) {
  const { newTheme } = useZelkTheme();
  return (
    <View {...view} style={[styles.block, style]}>
      {label && (
        <View style={styles.label}>
          <Label.Medium secondary>{label}</Label.Medium>
          {labelIcon}
        </View>
      )}
      <OuterContainer
        borderRadius={RADIUS}
        backgroundColor={newTheme.color['element/background/surface']}
        style={{
          borderWidth: StyleSheet.hairlineWidth,
          borderColor: newTheme.color['element/foreground/contour/divider'],
        }}
      >
        <InnerContainer borderRadius={RADIUS}>{children}</InnerContainer>
      </OuterContainer>
    </View>
  );
}

export interface OuterContainerProps extends ViewProps {
  borderRadius?: number;
  noBorderRadius?: boolean;
  backgroundColor?: string;
  showShadow?: boolean;
  hasError?: boolean;
}

export function OuterContainer({
  borderRadius,
  noBorderRadius,
  backgroundColor,
  showShadow = false,
  hasError = false,
  style,
  ...view
}: OuterContainerProps) {
  const { borderTransparent, contentNegative } = useZelkTheme();
  return (
    <View
      {...view}
      style={[
        { borderRadius: noBorderRadius ? 0 : borderRadius, backgroundColor },
        showShadow && styles.dropShadow,
        showShadow && Platform.OS === 'android' && { borderWidth: 1, borderColor: borderTransparent },
        hasError && { borderWidth: 1, borderColor: contentNegative },
        style,
      ]}
    />
  );
}

export interface InnerContainerProps extends ViewProps {
  borderRadius?: number;
  noBorderRadius?: boolean;
  hasLabel?: boolean;
  padded?: boolean;
}

export function InnerContainer({
  borderRadius = 0,
  noBorderRadius = false,
  hasLabel = false,
  padded = false,
  style,
  ...view
}: InnerContainerProps) {
  const bottom = noBorderRadius ? 0 : borderRadius;
  const top = hasLabel ? 0 : bottom;
  return (
    <View
      {...view}
      style={[
        styles.inner,
        {
          borderTopLeftRadius: top,
          borderTopRightRadius: top,
          borderBottomLeftRadius: bottom,
          borderBottomRightRadius: bottom,
        },
        padded && styles.padded,
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  block: { gap: 8 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dropShadow: { boxShadow: '0 4px 4px rgba(0, 0, 0, 0.12)' },
  inner: { overflow: 'hidden', padding: 0 },
  padded: { paddingHorizontal: 16, paddingBottom: 16 },
});
