/**
 * The handle of a sheet that is opened from outside its screen. Screens of one kind can lie on top of each other, each with
 * a sheet of its own: `current` is that of the uppermost. Hand `ref` to the sheet.
 */
export function createStackedHandle<Handle>() {
  const mounted: Handle[] = [];
  return {
    get current() {
      return mounted.at(-1);
    },
    ref(handle: Handle | null) {
      if (!handle) return undefined;
      mounted.push(handle);
      return () => void mounted.splice(mounted.indexOf(handle), 1);
    },
  };
}
