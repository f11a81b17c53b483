import { FiberProvider, useContextBridge } from 'its-fine';
import {
  Component,
  createContext,
  type ReactNode,
  Suspense,
  useContext,
  useId,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import type { PortalBackgroundProps, PortalHostProps, PortalProps } from './types';

interface Drawing {
  node: ReactNode;
  isModal: boolean;
}

interface Host {
  draw(key: string, drawing: Drawing): void;
  remove(key: string): void;
}

const HostContext = createContext<Host | null>(null);
const IsCoveredContext = createContext(false);

/** Draws what portals beneath it send, above its children. */
export function PortalHost({ isCovered = false, children }: PortalHostProps) {
  const [drawings, setDrawings] = useState<ReadonlyMap<string, Drawing>>(new Map());
  const [host] = useState<Host>(() => ({
    draw: (key, drawing) => setDrawings((current) => new Map(current).set(key, drawing)),
    remove: (key) =>
      setDrawings((current) => {
        const rest = new Map(current);
        rest.delete(key);
        return rest;
      }),
  }));
  const layers = [...drawings];
  const topModal = isCovered ? layers.length : layers.findLastIndex(([, { isModal }]) => isModal);
  return (
    <FiberProvider>
      <HostContext value={host}>
        <IsCoveredContext value={topModal >= 0}>{children}</IsCoveredContext>
        {layers.map(([key, { node }], index) => (
          <View
            key={key}
            collapsable={false}
            pointerEvents="box-none"
            aria-hidden={index < topModal || undefined}
            style={StyleSheet.absoluteFill}
          >
            {node}
          </View>
        ))}
      </HostContext>
    </FiberProvider>
  );
}

/**
 * The part of a host's children that a modal portal keeps from screen readers. Android's has no other way to tell that
 * something lies over it. What stands beside it in the host, such as toasts, can always be read.
 */
export function PortalBackground({ children }: PortalBackgroundProps) {
  const isCovered = useContext(IsCoveredContext);
  return (
    // A view that came and went with the property would take all native views in it along.
    <View collapsable={false} aria-hidden={isCovered || undefined} style={styles.background}>
      {children}
    </View>
  );
}

interface ContentBoundaryProps extends PortalBackgroundProps {
  onError(error: unknown): void;
}

class ContentBoundary extends Component<ContentBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override componentDidCatch(error: unknown) {
    this.props.onError(error);
  }
  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

/**
 * React knows no portals on phones, so the host draws the content. As with a portal of React's, the content reads the
 * contexts around the portal, and an error in it reaches the error boundary there.
 */
function HostedPortal({ host, isModal = false, children }: PortalProps & { host: Host }) {
  // A changed context must reach the content, which the compiler would take to be the same as before.
  'use no memo';
  const key = useId();
  const Surroundings = useContextBridge();
  const [failure, setFailure] = useState<{ error: unknown }>();

  useLayoutEffect(() =>
    host.draw(key, {
      isModal,
      node: (
        <Surroundings>
          <ContentBoundary onError={(error) => setFailure({ error })}>
            {/* A part that is still loading would hide all that lies around the host. */}
            <Suspense fallback={null}>{children}</Suspense>
          </ContentBoundary>
        </Surroundings>
      ),
    }),
  );
  useLayoutEffect(() => () => host.remove(key), [host, key]);
  if (failure) throw failure.error;
  return null;
}

/** Without a host above it, what it holds stays where it stands. */
export function Portal({ isModal, children }: PortalProps) {
  const host = useContext(HostContext);
  return host ? (
    <HostedPortal host={host} isModal={isModal}>
      {children}
    </HostedPortal>
  ) : (
    children
  );
}

const styles = StyleSheet.create({ background: { flex: 1 } });
