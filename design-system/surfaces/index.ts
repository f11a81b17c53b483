// Public names of surfaces, sheets and toasts. Names that exist twice in the kit stay in their own modules.
export { Portal, PortalHost } from '@platform/portal';
export { SheetScrollView } from '../sheets/core/SheetScrollView';
export { useInsideBottomSheet } from '../sheets/core/sheet-context';
export type { SheetHandle } from '../sheets/core/types';
export { DragHandle } from '../sheets/DragHandle';
export { CoreSheet, type CoreSheetProps } from '../sheets/older/CoreSheet';
export { CoreSheetHeader } from '../sheets/older/CoreSheetHeader';
export { Sheet } from '../sheets/older/Sheet';
export { type CoreSheetController, useCoreSheet } from '../sheets/older/use-core-sheet';
export { SheetOverlayHost, useSheetOverlay } from '../sheets/overlay/SheetOverlayHost';
export { getSheetWrapper, IOSOverlayWrapper, ZelkPortal } from '../sheets/overlay/ZelkPortal';
export { RailAction } from '../sheets/RailAction';
export { SheetCover } from '../sheets/SheetCover';
export { SheetDialog } from '../sheets/SheetDialog';
export { SheetDraggable, SheetPeeking } from '../sheets/SheetDraggable';
export { SheetPartial } from '../sheets/SheetPartial';
export { type SheetController, useNativeSheet, useZelkSheet } from '../sheets/use-sheet-controller';
export { NativeSheet, NativeSheetDraggable, ZelkSheet, ZelkSheetDraggable } from '../sheets/ZelkSheet';
export { ZelkSheetFlatList as SheetDraggableFlatList, ZelkSheetFlatList } from '../sheets/ZelkSheetFlatList';
export { showErrorBanner, showInfoBanner } from '../toasts/banners';
export { type ToastOptions, type ToastViewProps, toastPresenter } from '../toasts/presenter';
export { showToast, type ToastRequest } from '../toasts/show-toast';
export { ToastHost } from '../toasts/ToastHost';
export { ToastView } from '../toasts/ToastView';
export { useCoreToast } from '../toasts/use-core-toast';
export { Card, type CardProps } from './cards/Card';
export { Cutout } from './cards/Cutout';
export { AnimatedScrollView } from './headers/AnimatedScrollView';
export { Header } from './headers/Header';
export { ParallaxHeader, ParallaxHeaderScrollView } from './headers/ParallaxHeader';
export {
  BOTTOM_TAB_CONTENT_INSET,
  DYNAMIC_TOOLBAR_HEIGHT,
  LayoutInsetsProvider,
  useLayoutInsets,
  useOptionalLayoutInsets,
} from './insets/layout-insets';
export { SafeArea, SmartSafeArea } from './insets/SafeArea';
export { useZelkSafeInsets } from './insets/safe-insets';
export {
  MODAL_PRESENTATIONS,
  ScreenPresentationContext,
  STATIC_MODAL_SCREENS,
  useScreenPresentationContext,
} from './insets/screen-presentation';
export { PaneBody } from './screens/PaneBody';
export { PressableCard } from './screens/PressableCard';
export { PressableRow } from './screens/PressableRow';
export { RailFloating } from './screens/RailFloating';
export { ScreenFooter } from './screens/ScreenFooter';
export { ScreenHeading } from './screens/ScreenHeading';
export { useStyles } from './screens/use-styles';
export { ToolbarElevated, type ToolbarElevatedProps } from './toolbar/ToolbarElevated';
export { ZelkSystemBars } from './ZelkSystemBars';
