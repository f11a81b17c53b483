import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import type { ChromeOverlayFrost, ChromeOverlayVariant } from '../../chrome/ChromeOverlay';
import type { ToolbarElevatedProps } from '../../surfaces/toolbar/types';
import type { Detent } from '../detents';

/** What code does with a mounted sheet. The kinds of sheet know the same operations under several names. */
export interface SheetHandle {
  /** Opens at the first resting height. */
  present(): void;
  open(): void;
  /** Opens at the tallest resting height. */
  expand(): void;
  snapToIndex(index: number): void;
  /** Rests at the detent nearest to a height in points or a share such as "50%". */
  snapToPosition(position: Detent): void;
  close(): void;
  dismiss(): void;
}

export interface SheetEvents {
  /** Called once the sheet stands open, however it was opened. */
  onOpened?: () => void;
  /** Called once the sheet has gone: closed by code, a swipe, the scrim, Escape or the back button. */
  onClosed?: () => void;
  /** The resting height it came to, or -1 when it closed. */
  onChange?: (index: number) => void;
}

export interface SheetProps extends SheetEvents {
  ref?: Ref<SheetHandle>;
  /** Resting heights, lowest first. Without them the sheet is as tall as its content. */
  snapPoints?: readonly Detent[];
  /** The resting height it starts at; -1, the default, starts closed. */
  index?: number;
  /**
   * False: neither a swipe nor the scrim nor the back button closes it. The sheet itself sees to it while a button in it
   * is loading after a press.
   */
  dismissible?: boolean;
  /** In a later step: returns to the one before. The system's Back and Escape then do so, too, in place of closing. */
  goBack?: (() => void) | false;
  toolbar?: ToolbarElevatedProps;
  /** Drawn along the sheet's foot, always in sight. */
  actionRails?: ReactNode;
  railsContainerStyle?: StyleProp<ViewStyle>;
  chromeOverlayFrost?: ChromeOverlayFrost;
  chromeOverlayVariant?: ChromeOverlayVariant;
  /** False keeps the sheet inside the screen that holds it. */
  usePortal?: boolean;
  /** The bar that shows that the sheet can be dragged. */
  grabber?: boolean;
  /** False: the content scrolls by itself or never needs to. */
  enableScroll?: boolean;
  /** The content has the page's side margins unless this says otherwise. */
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** What a screen reader calls the sheet when its toolbar has no title. */
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

export interface SheetMotion {
  /** How much of the sheet is in sight, in points. */
  height: SharedValue<number>;
  /** The resting heights in points, lowest first; empty before the sheet was measured. */
  heights: readonly number[];
  /** How far its content is scrolled. */
  scrolled: SharedValue<number>;
}
