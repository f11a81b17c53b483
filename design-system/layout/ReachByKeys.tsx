/** A phone's reader scrolls by itself. */
export function ReachByKeys() {
  return null;
}
