import { useEffect, useRef } from 'react';
import { drawBarcode } from './draw-barcode';
import { readLabel, subscribeLabel } from './stand-in';
import type { SecureBarcodeProps } from './types';

/** Like `SecureLabel`, it draws in a closed shadow tree. */
export function SecureBarcode({ cardRef, field, symbology, unavailable, height, testID }: SecureBarcodeProps) {
  const host = useRef<HTMLDivElement>(null);
  const root = useRef<ShadowRoot>(null);

  useEffect(() => {
    if (!host.current) return undefined;
    const tree = root.current ?? host.current.attachShadow({ mode: 'closed' });
    root.current = tree;
    const draw = () => {
      const text = readLabel({ cardRef, field });
      const svg = text && drawBarcode(symbology, text);
      if (svg) tree.innerHTML = svg;
      else tree.replaceChildren(text ? unavailable : '');
    };
    draw();
    return subscribeLabel(draw);
  }, [cardRef, field, symbology, unavailable]);

  return <div ref={host} role="img" aria-label="Barcode" data-testid={testID} style={{ height }} />;
}
