import {
  type ComponentRef,
  createContext,
  Fragment,
  type ReactNode,
  type RefObject,
  useContext,
  useRef,
  useState,
} from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export interface SheetOverlay {
  hostRef: RefObject<ComponentRef<typeof View> | null>;
  bounds: { width: number; height: number };
  /** Draws a node above the sheet's content under a key; without a node the key's overlay goes. */
  setOverlay(key: string, node?: ReactNode): void;
  /** Grows by one each time the sheet is dismissed: an overlay closes when it changes. */
  closeSignal: number;
}

const SheetOverlayContext = createContext<SheetOverlay | undefined>(undefined);

/** The overlay layer of the sheet around; nothing outside a sheet. */
export const useSheetOverlay = () => useContext(SheetOverlayContext);

const styles = StyleSheet.create({ host: { flex: 1 } });

type Overlays = ReadonlyMap<string, ReactNode>;

function withOverlay(overlays: Overlays, key: string, node?: ReactNode): Overlays {
  if (node ? overlays.get(key) === node : !overlays.has(key)) return overlays;
  const next = new Map(overlays);
  if (node) next.set(key, node);
  else next.delete(key);
  return next;
}

interface SheetOverlayHostProps {
  presented?: boolean;
  /** In place of filling its parent. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Gives a sheet a layer of its own for what opens above its content, such as menus. */
export function SheetOverlayHost({ presented = true, style = styles.host, children }: SheetOverlayHostProps) {
  const [overlays, setOverlays] = useState<Overlays>(new Map());
  const [bounds, setBounds] = useState({ width: 0, height: 0 });
  const [closeSignal, setCloseSignal] = useState(0);
  const [wasPresented, setWasPresented] = useState(presented);
  const hostRef = useRef<ComponentRef<typeof View>>(null);

  if (presented !== wasPresented) {
    setWasPresented(presented);
    if (!presented) setCloseSignal(closeSignal + 1);
  }

  const setOverlay = (key: string, node?: ReactNode) => setOverlays((current) => withOverlay(current, key, node));
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    if (width !== bounds.width || height !== bounds.height) setBounds({ width, height });
  };
  const overlay: SheetOverlay = { hostRef, bounds, setOverlay, closeSignal };

  return (
    <SheetOverlayContext value={overlay}>
      <View ref={hostRef} collapsable={false} onLayout={measure} style={style}>
        {children}
        {overlays.size > 0 && (
          <View pointerEvents="box-none" accessibilityViewIsModal style={StyleSheet.absoluteFill}>
            {[...overlays].map(([key, node]) => (
              <Fragment key={key}>{node}</Fragment>
            ))}
          </View>
        )}
      </View>
    </SheetOverlayContext>
  );
}
