/** Phones bring their own. */
export function startBrowserHabits(): () => void {
  return () => {};
}
