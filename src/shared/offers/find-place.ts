/** The card in front stays there. Once it is gone, the next one takes its place. Other cards begin at the start. */
export function findPlace(keys: readonly string[], formerKeys: readonly string[], frontKey: string): number {
  const isKept = (key: string) => keys.includes(key);
  const front = formerKeys.slice(formerKeys.indexOf(frontKey)).find(isKept) ?? formerKeys.findLast(isKept);
  return front === undefined ? 0 : keys.indexOf(front);
}
