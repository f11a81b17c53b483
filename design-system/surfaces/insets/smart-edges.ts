export type EdgeName = 'top' | 'right' | 'bottom' | 'left';
export type Edges = readonly EdgeName[] | Partial<Record<EdgeName, boolean>>;

/** The edges that a screen keeps clear. A modal one starts below the status bar and needs no room for it. */
export function smartEdges(edges: Edges | undefined, startsBelowStatusBar: boolean): EdgeName[] {
  const named = namesOf(edges);
  const top = startsBelowStatusBar ? named.indexOf('top') : -1;
  return top < 0 ? named : named.filter((_, index) => index !== top);
}

function namesOf(edges: Edges | undefined): EdgeName[] {
  if (!edges) return ['top', 'bottom'];
  if (Array.isArray(edges)) return [...edges];
  const chosen = edges as Partial<Record<EdgeName, boolean>>;
  return (Object.keys(chosen) as EdgeName[]).filter((name) => chosen[name]);
}
