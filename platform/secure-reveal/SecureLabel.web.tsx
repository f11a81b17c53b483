import { useEffect, useRef } from 'react';
import { readLabel, subscribeLabel } from './stand-in';
import type { SecureLabelProps } from './types';

/** The text lives in a closed shadow tree, where neither the page's scripts nor a session replay can read it. */
export function SecureLabel({ cardRef, field, placeholder, style, testID }: SecureLabelProps) {
  const host = useRef<HTMLDivElement>(null);
  const root = useRef<ShadowRoot>(null);

  useEffect(() => {
    if (!host.current) return undefined;
    const tree = root.current ?? host.current.attachShadow({ mode: 'closed' });
    root.current = tree;
    const draw = () => tree.replaceChildren(readLabel({ cardRef, field }) ?? placeholder);
    draw();
    return subscribeLabel(draw);
  }, [cardRef, field, placeholder]);

  return <div ref={host} data-testid={testID} style={style} />;
}
