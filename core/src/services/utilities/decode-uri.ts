/** Decodes a part of an address. One that doesn't decode, such as one with a stray "%", stays as it is. */
export function decodeUriPart(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
