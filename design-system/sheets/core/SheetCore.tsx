import { useCloseRequest } from '@platform/close-request/use-close-request';
import { holdFocus, keepOut, readStep } from '@platform/focus';
import { useKeyboardHeight } from '@platform/keyboard';
import { type ComponentRef, type ReactNode, useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type SharedValue, useAnimatedReaction, useSharedValue, withTiming } from 'react-native-reanimated';
import { DURATION } from '../../motion/animation-curves';
import { useZelkSafeInsets } from '../../surfaces/insets/safe-insets';
import { LAYOUT } from '../../tokens/sizes';
import { MOST_GROWTH, TextGrowthContext } from '../../typography/text-growth';
import { SheetOverlayHost } from '../overlay/SheetOverlayHost';
import { getSheetWrapper } from '../overlay/ZelkPortal';
import { usePressShield } from '../PressShield';
import { SheetWorkContext } from '../sheet-work';
import { useMeasuredHeight } from './measure';
import { Rails } from './Rails';
import { Scrim } from './Scrim';
import { SheetHead } from './SheetHead';
import { SheetPanel } from './SheetPanel';
import { SheetScrollView } from './SheetScrollView';
import { SheetContext } from './sheet-context';
import type { SheetHandle, SheetProps } from './types';
import { useScreenInFront } from './use-screen-in-front';
import { useSheet } from './use-sheet';
import { useSheetDrag } from './use-sheet-drag';

export interface SheetCoreProps extends SheetProps {
  /** Lies in its screen beside the other content, without a scrim and without taking the focus. */
  isInline?: boolean;
  isFloating?: boolean;
  hasScrim?: boolean;
  /** The resting height up to which the scrim stays away. */
  scrimFromIndex?: number;
  scrimColor?: string;
  onScrimPress?: (sheet: SheetHandle) => void;
  /** False: the content itself keeps clear of the home indicator. */
  hasFootInset?: boolean;
  isHandleAbsolute?: boolean;
  /** In place of the toolbar. */
  head?: ReactNode;
  springResponseTime?: number;
  /** Keeps what a closed sheet holds, and where it was scrolled to, for when it opens again. */
  keepsContent?: boolean;
  /** False: only the sheet's head drags it. */
  isContentDraggable?: boolean;
  /** A list of the sheet's own, in place of children in a scroll view. */
  scroller?: ReactNode;
  /** Receives how far the sheet's top edge is from the window's. */
  animatedPosition?: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
}

/** As a page's footer has it, so that a floating card covers the button there and no strip of it shows below. */
const LEAST_ROOM_BELOW = 8;

/** The one sheet under all kinds of sheets. What it holds is drawn only while it is open. */
export function SheetCore(props: SheetCoreProps) {
  const sheet = useSheet(props);
  if (!sheet.isPresent) return null;
  return (
    // A page's footer, where text grows less, may hold the sheet.
    <TextGrowthContext value={MOST_GROWTH}>
      <PresentSheet {...props} sheet={sheet} />
    </TextGrowthContext>
  );
}

interface PresentSheetProps extends SheetCoreProps {
  sheet: ReturnType<typeof useSheet>;
}

function PresentSheet({
  sheet,
  snapPoints,
  dismissible: isDismissible = true,
  goBack,
  toolbar,
  actionRails,
  railsContainerStyle,
  chromeOverlayFrost,
  chromeOverlayVariant,
  usePortal = true,
  grabber = true,
  enableScroll = true,
  contentContainerStyle,
  accessibilityLabel,
  testID,
  isInline = false,
  isFloating = false,
  hasScrim = !isInline,
  scrimFromIndex = -1,
  scrimColor,
  onScrimPress,
  hasFootInset = true,
  isHandleAbsolute = false,
  head,
  animatedPosition,
  isContentDraggable = true,
  scroller,
  style,
  children,
}: PresentSheetProps) {
  const { height, heights, scrolled, index, handle } = sheet;
  const isOpen = index >= 0;
  const hasOwnHeight = snapPoints !== undefined;
  const isInFront = useScreenInFront();
  // One that lies in its screen is covered, and comes back, along with it.
  const makesWay = !isInFront && !isInline;
  const isModal = hasScrim && scrimFromIndex < 0;
  const holdsMember = isModal && isOpen && isInFront;
  const insets = useZelkSafeInsets();
  const keyboard = useKeyboardHeight();
  const [layerHeight, setLayerHeight] = useState<number>();
  const [headHeight, setHeadHeight] = useState(0);
  const isHeld = useSharedValue(false);
  const lift = useSharedValue(0);
  const layer = useMeasuredHeight(setLayerHeight);
  const panel = useRef<ComponentRef<typeof View>>(null);
  const [workCount, changeWorkCount] = useReducer((count: number, change: 1 | -1) => count + change, 0);
  const isWorking = workCount > 0;
  const dismissible = isDismissible && !isWorking;
  const close = () => {
    if (dismissible) handle.close();
  };
  const leave = () => (goBack && !isWorking ? goBack() : close());

  const room = layerHeight === undefined ? undefined : layerHeight - insets.top - keyboard;
  useLayoutEffect(() => sheet.setRoom(room), [room]);
  useEffect(() => lift.set(withTiming(keyboard, { duration: DURATION.enter })), [keyboard, lift]);

  useAnimatedReaction(
    () => height.get(),
    (shown) => animatedPosition?.set((layerHeight ?? 0) - shown),
  );

  useEffect(() => {
    if (!holdsMember || !layer.ref.current || !panel.current) return;
    return holdFocus(layer.ref.current, panel.current);
  }, [holdsMember]);

  // Another name is another step, which takes the place of the one before.
  const lastLabel = useRef(accessibilityLabel);
  useEffect(() => {
    const isStep = lastLabel.current && accessibilityLabel && lastLabel.current !== accessibilityLabel;
    lastLabel.current = accessibilityLabel;
    if (isStep && holdsMember && panel.current) readStep(panel.current);
  }, [accessibilityLabel, holdsMember]);

  // In the browser, parts that take presses by themselves would go on doing so, unseen and above the next screen.
  useEffect(() => (makesWay && layer.ref.current ? keepOut(layer.ref.current) : undefined), [makesWay]);

  useCloseRequest(isModal && isOpen, leave);
  usePressShield(holdsMember);

  const pan = useSheetDrag({
    height,
    heights,
    scrolled,
    headHeight,
    isScroller: enableScroll,
    canDrag: dismissible || heights.length > 1,
    canClose: dismissible,
    isHeld,
    release: sheet.release,
  });

  const tallest = heights.at(-1) ?? 0;
  const hiddenFoot = isOpen ? tallest - (heights[index] ?? tallest) : 0;
  const surroundings = {
    pan,
    scrolled,
    isHeld,
    canScroll: hiddenFoot === 0 || !isContentDraggable,
    hiddenFoot,
    close: handle.close,
  };
  const bottomInset = keyboard > 0 || !hasFootInset ? 0 : insets.bottom;
  // A floating card stands above the home indicator.
  const innerInset = isFloating ? 0 : bottomInset;
  const footRoom = hasFootInset ? Math.max(innerInset, 20) : 0;
  const isSubmitting = isWorking && isModal;
  const contentStyle = [
    styles.content,
    { paddingBottom: actionRails ? 16 : footRoom },
    contentContainerStyle,
    // What is chosen now would no longer be sent.
    isSubmitting && styles.submitting,
  ];
  const Wrapper = getSheetWrapper(usePortal && !isInline);

  return (
    <Wrapper isModal={holdsMember}>
      <View
        ref={layer.ref}
        onLayout={layer.onLayout}
        aria-hidden={makesWay || undefined}
        pointerEvents={isOpen && !makesWay ? 'box-none' : 'none'}
        style={[StyleSheet.absoluteFill, styles.layer, makesWay && styles.unseen]}
      >
        {hasScrim && (
          <Scrim
            height={height}
            from={heights[scrimFromIndex] ?? 0}
            to={heights[scrimFromIndex + 1] ?? tallest}
            frost={chromeOverlayFrost}
            variant={chromeOverlayVariant}
            color={scrimColor}
            isUp={index > scrimFromIndex}
            onPress={() => (onScrimPress && !isWorking ? onScrimPress(handle) : close())}
          />
        )}
        <SheetContext value={surroundings}>
          <SheetWorkContext value={{ isWorking: isSubmitting, changeCount: changeWorkCount }}>
            <SheetPanel
              ref={panel}
              height={height}
              lift={lift}
              pan={pan}
              isPanOnHead={!isContentDraggable}
              fixedHeight={snapPoints && tallest}
              room={room}
              isModal={isModal}
              roomBelow={isFloating ? Math.max(bottomInset, LEAST_ROOM_BELOW) : undefined}
              head={
                <SheetHead
                  hasHandle={grabber}
                  isHandleAbsolute={isHandleAbsolute}
                  toolbar={toolbar}
                  sheet={handle}
                  index={index}
                  topIndex={heights.length - 1}
                >
                  {head}
                </SheetHead>
              }
              foot={
                actionRails && (
                  <Rails
                    height={height}
                    heights={heights}
                    room={room}
                    bottomInset={innerInset}
                    style={railsContainerStyle}
                  >
                    {actionRails}
                  </Rails>
                )
              }
              label={accessibilityLabel}
              testID={testID}
              style={style}
              onHeadHeight={setHeadHeight}
              onHeight={sheet.setContentHeight}
              close={leave}
            >
              <SheetOverlayHost presented={isOpen} style={[styles.body, hasOwnHeight && styles.grows]}>
                {scroller}
                {!scroller && enableScroll && (
                  <SheetScrollView step={accessibilityLabel} contentContainerStyle={contentStyle}>
                    {children}
                  </SheetScrollView>
                )}
                {!scroller && !enableScroll && (
                  <View style={[styles.still, hasOwnHeight && styles.grows, contentStyle]}>{children}</View>
                )}
              </SheetOverlayHost>
            </SheetPanel>
          </SheetWorkContext>
        </SheetContext>
      </View>
    </Wrapper>
  );
}

const styles = StyleSheet.create({
  // A browser scrolls a 'hidden' box to show a field that gets focus while the sheet is still sliding in.
  layer: { overflow: Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden' },
  unseen: { opacity: 0 },
  content: { paddingHorizontal: LAYOUT.body['margin-standard'] },
  submitting: { pointerEvents: 'none' },
  body: { flexShrink: 1 },
  still: { flexShrink: 1 },
  /** Keeps the actions at the foot of a sheet that is taller than its content. */
  grows: { flexGrow: 1 },
});
