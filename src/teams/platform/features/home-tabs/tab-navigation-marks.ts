/** How long each home tab took from its first press to its content, in this run of the app. */
const pressed = new Map<string, number>();
const session = new Map<string, { mountMs: number }>();

export function markTabPress(key: string) {
  if (!session.has(key)) pressed.set(key, performance.now());
}

export function markTabMount(key: string) {
  const start = pressed.get(key);
  if (start !== undefined && !session.has(key)) session.set(key, { mountMs: performance.now() - start });
}

export const getCurrentSessionTabs = (): Record<string, { mountMs: number }> => Object.fromEntries(session);

export function resetSession() {
  pressed.clear();
  session.clear();
}
