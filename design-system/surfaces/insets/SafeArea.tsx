import type { ReactNode } from 'react';
import { SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';
import { useScreenPresentationContext } from './screen-presentation';
import { type Edges, smartEdges } from './smart-edges';

export interface SmartSafeAreaProps extends Omit<SafeAreaViewProps, 'edges' | 'children'> {
  edges?: Edges;
  /** Leaves the top free of padding, as on a modal screen. */
  forceModalInsets?: boolean;
  /** Pads the top also on a modal screen. */
  forceStackInsets?: boolean;
  children?: ReactNode;
}

/** Keeps its content clear of the status bar and the home indicator, as far as the screen reaches under them. */
export function SmartSafeArea({ edges, forceModalInsets, forceStackInsets, ...props }: SmartSafeAreaProps) {
  const { isModal } = useScreenPresentationContext();
  const startsBelowStatusBar = !forceStackInsets && (isModal || forceModalInsets === true);
  return <SafeAreaView {...props} edges={smartEdges(edges, startsBelowStatusBar)} />;
}

/** The older kit's safe area, which fills its screen. */
export function SafeArea({ style, ...props }: SmartSafeAreaProps) {
  return <SmartSafeArea {...props} style={[{ flex: 1 }, style]} />;
}
