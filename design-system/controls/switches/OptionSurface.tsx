import { StyleSheet, View } from 'react-native';
import { ChromeMaterial } from '../../chrome/ChromeMaterial';

export interface OptionSurfaceProps {
  isFloating: boolean;
  borderRadius: number;
  backgroundColor: string;
}

/** Floating options let what lies behind them shine through. */
export function OptionSurface({ isFloating, borderRadius, backgroundColor }: OptionSurfaceProps) {
  if (!isFloating) return <View style={[StyleSheet.absoluteFill, { borderRadius, backgroundColor }]} />;
  return (
    <ChromeMaterial variant="harmony" thickness="solid" translucence="medium" frost="light" style={{ borderRadius }} />
  );
}
