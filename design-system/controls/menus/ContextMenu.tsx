import { useCloseRequest } from '@platform/close-request/use-close-request';
import { Fragment, type ReactNode, type RefObject, useEffect, useId, useRef, useState } from 'react';
import { type HostInstance, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { ChromeMaterial } from '../../chrome/ChromeMaterial';
import { useScreenInFront } from '../../sheets/core/use-screen-in-front';
import { NestedScroll } from '../../sheets/NestedScroll';
import { usePressShield } from '../../sheets/PressShield';
import { useZelkSafeInsets } from '../../surfaces/insets/safe-insets';
import { ThemeProvider, useZelkTheme } from '../../theme/ThemeProvider';
import { useTextScale } from '../../typography/text-scale';
import { focusChosen, moveFocusByArrows } from '../press/arrow-keys';
import { useClosingPress } from '../press/double-press';
import {
  type ContextMenuVariant,
  getContextMenuBackgroundColor,
  getContextMenuBorderColor,
} from './context-menu-colors';
import { type MenuOption, MenuOptionItem } from './MenuOptionItem';
import { type AnchorBox, type MenuFrame, measureAnchor } from './menu-frame';
import { MenuLayer, useMenuFrame } from './menu-layer';
import { type MenuAlignment, placeMenu, placeMenuVertically } from './menu-placement';
import { useMenuVisibility } from './use-menu-visibility';

export interface ContextMenuProps {
  visible: boolean;
  onClose: () => void;
  /** The control that the menu opens at. */
  anchor: RefObject<HostInstance | null>;
  options: MenuOption[];
  selectedIds?: readonly (string | number)[];
  onSelect: (id: string | number) => void;
  /** Several may be chosen: the menu stays open. */
  isMultiSelect?: boolean;
  variant?: ContextMenuVariant;
  alignment?: MenuAlignment;
  horizontalOffset?: number;
  /** As wide as the anchor at least. */
  menuWidth?: number;
  /** "listbox" for the values of a field, "menu" for things to do. */
  kind?: 'menu' | 'listbox';
  accessibilityLabel?: string;
}

/** At the usual text size. */
const LEAST_WIDTH = 200;
const MARGIN = 8;

export function ContextMenu(menu: ContextMenuProps) {
  const { visible, onClose, anchor, menuWidth } = menu;
  const frame = useMenuFrame();
  const textScale = useTextScale();
  const [box, setBox] = useState<AnchorBox>();
  const { isLayerShown, opacity, growth } = useMenuVisibility(visible && box !== undefined);

  useEffect(() => {
    if (visible && anchor.current) measureAnchor(anchor.current, frame, setBox);
    // Measured when the menu opens, and again when the window turns.
  }, [visible, frame.width, frame.height]);
  useCloseRequest(visible, onClose);
  usePressShield(visible);
  const isInFront = useScreenInFront();
  useEffect(() => {
    // It would lie above the screen that a notification has just opened.
    if (visible && !isInFront) onClose();
  }, [isInFront]);

  if (!isLayerShown || !box) return null;
  const width = Math.min(menuWidth ?? Math.max(box.width, LEAST_WIDTH * textScale), frame.width - 2 * MARGIN);
  return (
    <MenuLayer onClose={onClose}>
      <MenuPanel {...menu} box={box} width={width} frame={frame} opacity={opacity} growth={growth} />
    </MenuLayer>
  );
}

type MenuPanelProps = ContextMenuProps & {
  box: AnchorBox;
  width: number;
  frame: MenuFrame;
} & Pick<ReturnType<typeof useMenuVisibility>, 'opacity' | 'growth'>;

function MenuPanel({
  visible,
  box,
  width,
  frame,
  opacity,
  growth,
  onClose,
  options,
  selectedIds = [],
  onSelect,
  isMultiSelect = false,
  variant = 'material',
  alignment,
  horizontalOffset,
  kind = 'menu',
  accessibilityLabel,
}: MenuPanelProps) {
  const theme = useZelkTheme();
  const id = useId();
  const covered = useZelkSafeInsets();
  const panel = useRef<HostInstance>(null);
  const [height, setHeight] = useState<number>();

  const across = placeMenu({
    anchor: { x: box.x, width, componentWidth: box.width },
    windowWidth: frame.width,
    alignment,
    horizontalOffset,
  });
  const down = placeMenuVertically({
    anchorTop: box.y,
    anchorHeight: box.height,
    menuHeight: height ?? 0,
    windowHeight: frame.height,
    // A sheet begins below the status bar.
    insetTop: frame.host ? 0 : covered.top,
    insetBottom: covered.bottom,
  });

  const Content = variant === 'primary' ? InvertedTheme : Fragment;
  const borderRadius = theme.newTheme.radius['radius-md'];
  const isPlaced = height !== undefined;
  useEffect(() => {
    if (isPlaced) focusChosen(panel.current);
  }, [isPlaced]);

  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: 0.94 + 0.06 * growth.get() }],
  }));
  const pressBeside = useClosingPress(visible, onClose);
  const choose = (chosen: string | number) => {
    // The menu can still be pressed while it fades.
    if (!visible) return;
    if (!isMultiSelect) onClose();
    onSelect(chosen);
  };

  return (
    <View onAccessibilityEscape={onClose} style={styles.layer}>
      <Pressable style={StyleSheet.absoluteFill} onPress={pressBeside} tabIndex={-1} aria-hidden />
      <Animated.View
        style={[
          styles.panel,
          {
            left: across.menuLeft,
            top: down.top,
            width,
            maxHeight: down.maxHeight,
            transformOrigin: `${across.horizontalOrigin} ${down.verticalOrigin}`,
            backgroundColor: getContextMenuBackgroundColor(theme, variant),
            borderColor: getContextMenuBorderColor(theme, variant),
            borderRadius,
          },
          motion,
        ]}
      >
        {variant === 'material' && (
          <ChromeMaterial thickness="ultrathick" translucence="low" frost="heavy" style={{ borderRadius }} />
        )}
        <Content>
          <NestedScroll>
            <ScrollView
              keyboardShouldPersistTaps="handled"
              onContentSizeChange={(_, contentHeight) => setHeight(contentHeight + 2)}
            >
              <View
                {...moveFocusByArrows()}
                ref={panel}
                id={id}
                role={kind === 'menu' ? 'menu' : ('listbox' as 'menu')}
                aria-label={accessibilityLabel}
                style={styles.list}
              >
                {options.map((option) => (
                  <MenuOptionItem
                    key={option.id}
                    option={option}
                    kind={kind}
                    isSelected={selectedIds.includes(option.id)}
                    onPress={() => choose(option.id)}
                  />
                ))}
              </View>
            </ScrollView>
          </NestedScroll>
        </Content>
      </Animated.View>
    </View>
  );
}

/** The primary menu is ink on a light page and paper on a dark one, so its content takes the other mode. */
function InvertedTheme({ children }: { children: ReactNode }) {
  const { type } = useZelkTheme();
  return <ThemeProvider colorOptions={{ mode: type === 'light' ? 'dark' : 'light' }}>{children}</ThemeProvider>;
}

const styles = StyleSheet.create({
  layer: { flex: 1 },
  panel: {
    position: 'absolute',
    borderWidth: 1,
    overflow: 'hidden',
    boxShadow: '0 8px 28px rgba(20, 16, 8, 0.16)',
  },
  list: { padding: 6 },
});
