import { createContext, Fragment, type ReactNode, useContext, useId, useLayoutEffect, useState } from 'react';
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
  );
}

/** Without a host above it, what it holds stays where it stands. */
export function Portal({ children }: PortalProps) {
  const host = useContext(HostContext);
  const key = useId();

  useLayoutEffect(() => host?.draw(key, children), [host, key, children]);
  useLayoutEffect(() => () => host?.remove(key), [host, key]);

  return host ? null : children;
}
