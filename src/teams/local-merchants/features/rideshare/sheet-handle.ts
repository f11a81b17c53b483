import type { SheetHandle } from '@kit/sheets/core/types';

/** A page may mount the sheet in several of its blocks, so that one is there however far it has scrolled. */
const mounted = new Set<SheetHandle>();

export function rideshareSheetRef(sheet: SheetHandle | null) {
  if (!sheet) return undefined;
  mounted.add(sheet);
  return () => void mounted.delete(sheet);
}

/** Opens the sheet that links the member's Lyft account, on a screen that has a `RideshareSheet`. */
export const openRideshareSheet = () => [...mounted].at(-1)?.open();

export function closeRideshareSheet() {
  for (const sheet of mounted) sheet.close();
}
