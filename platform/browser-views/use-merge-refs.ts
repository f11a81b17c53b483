import { type Ref, useMemo } from 'react';

/** One ref that sets them all. */
export default function useMergeRefs<Node>(...refs: (Ref<Node> | undefined)[]) {
  'use no memo';
  return useMemo(
    () => (node: Node | null) => {
      for (const ref of refs) {
        if (typeof ref === 'function') ref(node);
        else if (ref) ref.current = node;
      }
    },
    refs,
  );
}
