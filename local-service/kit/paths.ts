import { decodeUriPart } from '@core/services/utilities/decode-uri';
/** The values of a pattern's `:name` segments when the path fits; a last `*` takes the rest of the path. */
export function matchPath(pattern: string, path: string): Record<string, string> | null {
  const wanted = pattern.split('/').filter(Boolean);
  const given = path.split('/').filter(Boolean);
  const params: Record<string, string> = {};

  for (const [index, segment] of wanted.entries()) {
    if (segment === '*') {
      params['*'] = given.slice(index).map(decodeUriPart).join('/');
      return params;
    }
    const value = given[index];
    if (value === undefined) return null;
    if (segment.startsWith(':')) params[segment.slice(1)] = decodeUriPart(value);
    else if (segment !== decodeUriPart(value)) return null;
  }
  return given.length === wanted.length ? params : null;
}

/** `/unit/current` is found before `/unit/:unitUuid`, and both before `/unit/*`. */
export function bySpecificity(a: string, b: string): number {
  const weights = (pattern: string) =>
    pattern
      .split('/')
      .filter(Boolean)
      .map((segment) => {
        if (segment === '*') return 2;
        return segment.startsWith(':') ? 1 : 0;
      });
  const [left, right] = [weights(a), weights(b)];
  for (let index = 0; index < Math.max(left.length, right.length); index++) {
    const difference = (left[index] ?? 0) - (right[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}
