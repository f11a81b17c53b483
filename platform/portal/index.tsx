import { FiberProvider, useContextBridge } from 'its-fine';
import {
  Component,
  createContext,
  Fragment,
  type ReactNode,
  Suspense,
  useContext,
  useId,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import type { PortalProps } from './types';

interface Host {
  draw(key: string, node: ReactNode): void;
  remove(key: string): void;
}

const HostContext = createContext<Host | null>(null);

/** Draws what portals beneath it send, above its children. */
export function PortalHost({ children }: PortalProps) {
  const [nodes, setNodes] = useState<ReadonlyMap<string, ReactNode>>(new Map());
  const [host] = useState<Host>(() => ({
    draw: (key, node) => setNodes((current) => new Map(current).set(key, node)),
    remove: (key) =>
      setNodes((current) => {
        const rest = new Map(current);
        rest.delete(key);
        return rest;
      }),
  }));
  return (
    <FiberProvider>
      <HostContext value={host}>
        {children}
        {nodes.size > 0 && (
          <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
            {[...nodes].map(([key, node]) => (
              <Fragment key={key}>{node}</Fragment>
            ))}
          </View>
        )}
      </HostContext>
    </FiberProvider>
  );
}

interface ContentBoundaryProps extends PortalProps {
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
function HostedPortal({ host, children }: PortalProps & { host: Host }) {
  // A changed context must reach the content, which the compiler would take to be the same as before.
  'use no memo';
  const key = useId();
  const Surroundings = useContextBridge();
  const [failure, setFailure] = useState<{ error: unknown }>();

  useLayoutEffect(() =>
    host.draw(
      key,
      <Surroundings>
        <ContentBoundary onError={(error) => setFailure({ error })}>
          {/* A part that is still loading would hide all that lies around the host. */}
          <Suspense fallback={null}>{children}</Suspense>
        </ContentBoundary>
      </Surroundings>,
    ),
  );
  useLayoutEffect(() => () => host.remove(key), [host, key]);
  if (failure) throw failure.error;
  return null;
}

/** Without a host above it, what it holds stays where it stands. */
export function Portal({ children }: PortalProps) {
  const host = useContext(HostContext);
  return host ? <HostedPortal host={host}>{children}</HostedPortal> : children;
}
