import { type ComponentRef, type ReactElement, type ReactNode, type Ref, useId, useImperativeHandle } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { getShadow } from '../../shadows/shadow-text';
import { LayerTitleContext } from '../../surfaces/toolbar/layer-title';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LAYOUT, RADIUS } from '../../tokens/sizes';
import { useMeasuredHeight } from './measure';

export interface SheetPanelProps {
  ref?: Ref<ComponentRef<typeof View>>;
  height: SharedValue<number>;
  /** How far the keyboard lifts the sheet. */
  lift: SharedValue<number>;
  pan: PanGesture;
  /** The head alone drags the sheet: what lies below it has its own use for the finger. */
  isPanOnHead: boolean;
  /** The height that the panel is drawn with; without it, as tall as its content and no taller than the room. */
  fixedHeight?: number;
  room?: number;
  isModal: boolean;
  /** The room below a card that floats; without it the sheet grows out of the screen's foot. */
  roomBelow?: number;
  head: ReactNode;
  foot: ReactNode;
  label?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  onHeadHeight: (height: number) => void;
  onHeight: (height: number) => void;
  close: () => void;
  children?: ReactNode;
}

const Draggable = ({ pan, children }: { pan?: PanGesture; children: ReactElement }) =>
  pan ? <GestureDetector gesture={pan}>{children}</GestureDetector> : children;

/** The sheet itself: it hangs below the screen's foot and is drawn up by as much as is in sight. */
export function SheetPanel({
  ref,
  height,
  lift,
  pan,
  isPanOnHead,
  fixedHeight,
  room,
  isModal,
  roomBelow,
  head,
  foot,
  label,
  testID,
  style,
  onHeadHeight,
  onHeight,
  close,
  children,
}: SheetPanelProps) {
  const { newTheme, type } = useZelkTheme();
  const isFloating = roomBelow !== undefined;
  const titleId = useId();
  const panel = useMeasuredHeight(onHeight);
  useImperativeHandle(ref, () => panel.ref.current as ComponentRef<typeof View>);
  const headView = useMeasuredHeight(onHeadHeight);
  const rise = useAnimatedStyle(() => ({ transform: [{ translateY: -height.get() - lift.get() }] }));
  const backgroundColor = StyleSheet.flatten(style)?.backgroundColor ?? newTheme.color['element/background/surface'];
  const surface = { backgroundColor };
  const shadow = { boxShadow: getShadow({ mode: type }).createShadowString('combo', 'largeBottom') };

  return (
    <Animated.View pointerEvents="box-none" style={[styles.hanging, rise]}>
      <Draggable pan={isPanOnHead ? undefined : pan}>
        <View
          ref={panel.ref}
          onLayout={panel.onLayout}
          role={isModal ? 'dialog' : undefined}
          aria-modal={isModal || undefined}
          aria-label={label}
          aria-labelledby={label ? undefined : titleId}
          accessibilityViewIsModal={isModal}
          onAccessibilityEscape={close}
          tabIndex={isModal ? -1 : undefined}
          testID={testID}
          style={[
            styles.panel,
            { height: fixedHeight, maxHeight: room },
            isFloating && [styles.around, { paddingBottom: roomBelow }],
          ]}
        >
          <View style={[styles.surface, isFloating ? styles.card : styles.sheet, surface, shadow, style]}>
            <LayerTitleContext value={titleId}>
              <Draggable pan={isPanOnHead ? pan : undefined}>
                <View ref={headView.ref} onLayout={headView.onLayout} style={styles.head}>
                  {head}
                </View>
              </Draggable>
            </LayerTitleContext>
            {children}
            {foot}
          </View>
        </View>
      </Draggable>
      {!isFloating && <View style={[styles.underside, surface]} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  hanging: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    alignItems: 'center',
  },
  panel: { width: '100%', maxWidth: LAYOUT.maxWidth.compact, outlineStyle: 'solid', outlineWidth: 0 },
  around: { padding: 12 },
  // The gesture forbids selecting text; only the head, which is for dragging, keeps it so.
  surface: { flexShrink: 1, flexGrow: 1, overflow: 'hidden', userSelect: 'text' },
  sheet: { borderTopLeftRadius: RADIUS['radius-2xl'], borderTopRightRadius: RADIUS['radius-2xl'] },
  card: { borderRadius: RADIUS['radius-2xl'] },
  head: { userSelect: 'none', zIndex: 1 },
  /** Shows when the sheet is pulled past its top, and while it follows content that shrank. */
  underside: { position: 'absolute', top: '100%', width: '100%', maxWidth: LAYOUT.maxWidth.compact, height: 1000 },
});
