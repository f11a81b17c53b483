/** Adds query parameters after those the address already has, and before its fragment. */
export function appendUrlParams(url: string, params: Readonly<Record<string, string | number | boolean>>): string {
  const query = Object.entries(params)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`)
    .join('&');
  if (!url || !query) return url;
  return url.replace(/^[^#]*/, (base) => `${base}${base.includes('?') ? '&' : '?'}${query}`);
}
