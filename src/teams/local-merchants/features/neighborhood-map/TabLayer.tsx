import { InSightContext } from '@app/teams/platform/features/submission/in-sight';
import { keepOut, lendFocus } from '@platform/focus';
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  /** False while the layer is closed or lies under another. */
  isActive: boolean;
  /** Gets the keyboard's focus when it becomes active, and gives it back afterwards. */
  takesFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Holds the map or one of its sheets, and lets touches through wherever it draws nothing. */
export function TabLayer({ isActive, takesFocus, style, children }: Props) {
  const layer = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (!layer.current) return;
    if (!isActive) return keepOut(layer.current);
    if (takesFocus) return lendFocus(layer.current);
  }, [isActive, takesFocus]);
  return (
    <View
      ref={layer}
      collapsable={false}
      tabIndex={takesFocus ? -1 : undefined}
      aria-hidden={!isActive || undefined}
      pointerEvents={isActive ? 'box-none' : 'none'}
      style={[StyleSheet.absoluteFill, styles.layer, style]}
    >
      <InSightContext value={isActive}>{children}</InSightContext>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { outlineStyle: 'solid', outlineWidth: 0 } });
