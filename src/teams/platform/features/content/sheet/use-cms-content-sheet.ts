import { type CoreSheetController, useCoreSheet } from '@kit/sheets/older/use-core-sheet';

/** Opens and closes a content sheet; with a true argument the sheet is there from the start. */
export function useCmsContentSheet(startsOpen?: boolean): CoreSheetController {
  return useCoreSheet(Boolean(startsOpen));
}
