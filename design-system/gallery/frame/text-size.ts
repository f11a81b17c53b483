/** Phones take the text size from their own settings. */
export const canSetTextSize = false;
export function useTextSize(_times: number) {}
