export class PathValueError extends Error {
  readonly code = 'INVALID_PATH_VALUE';
  override readonly name = 'PathValueError';
}

/**
 * Writes a request path. Every value becomes one encoded segment, so that no value can lead to another path;
 * an empty one is refused because `/sessions/` may mean all sessions.
 */
export function path(texts: TemplateStringsArray, ...values: (string | number | null | undefined)[]): string {
  let written = texts[0] ?? '';
  values.forEach((value, index) => {
    const text = value === null || value === undefined ? '' : String(value);
    if (text.trim() === '' || text === '.' || text === '..') {
      throw new PathValueError(`Value ${index + 1} of the path "${texts.join('…')}" can't be a path segment`);
    }
    written += encodeURIComponent(text) + (texts[index + 1] ?? '');
  });
  return written;
}
