const NO_OBJECT = 'Params must be a JSON object, for example {"id":"123"}.';

/** What a developer typed as a screen's parameters. Nothing typed means none. */
export function parseParams(text: string): { params?: Record<string, unknown>; error?: string } {
  const typed = text.trim();
  if (typed === '') return {};
  try {
    const params: unknown = JSON.parse(typed);
    if (typeof params !== 'object' || params === null || Array.isArray(params)) return { error: NO_OBJECT };
    return { params: params as Record<string, unknown> };
  } catch (error) {
    return { error: (error as Error).message || 'Invalid JSON params.' };
  }
}
