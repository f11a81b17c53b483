/** A `paramsSerializer` that writes a list as "types=a&types=b". Null and undefined values are left out. */
export const repeatKeys = (params: Record<string, unknown>): string =>
  new URLSearchParams(
    Object.entries(params).flatMap(([key, value]) =>
      [value].flat().flatMap((entry) => (entry === undefined || entry === null ? [] : [[key, String(entry)]])),
    ),
  ).toString();
