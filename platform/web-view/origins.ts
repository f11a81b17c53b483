/** The origin of an absolute http or https address; undefined for anything else. */
export function webOriginOf(url: string): string | undefined {
  try {
    const { protocol, origin } = new URL(url);
    return protocol === 'https:' || protocol === 'http:' ? origin : undefined;
  } catch {
    return undefined;
  }
}

export function hasOrigin(url: string, allowed: string[]): boolean {
  const origin = webOriginOf(url);
  return origin !== undefined && allowed.some((candidate) => webOriginOf(candidate) === origin);
}
