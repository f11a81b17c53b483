import type { SheetHandle } from '@kit/sheets/core/types';
import { type RefObject, useEffect, useRef } from 'react';
import { SNAP_INDEX_COLLAPSED, SNAP_INDEX_EXPANDED } from '../neighborhood-map/constants';
import { getIndexAfterOverlay } from './rules';

/** Moves the neighborhood sheet out of the way while a category or a merchant is open, and back afterwards. */
export function useNeighborhoodOverlayController(sheet: RefObject<SheetHandle | null>, isOverlayOpen: boolean) {
  const sheetIndices = useRef({ neighborhood: SNAP_INDEX_EXPANDED });
  const indexBeforeOverlay = useRef<number>(undefined);

  useEffect(() => {
    if (isOverlayOpen) {
      indexBeforeOverlay.current ??= sheetIndices.current.neighborhood;
      sheet.current?.snapToIndex(SNAP_INDEX_COLLAPSED);
    } else if (indexBeforeOverlay.current !== undefined) {
      sheet.current?.snapToIndex(getIndexAfterOverlay(indexBeforeOverlay.current));
      indexBeforeOverlay.current = undefined;
    }
  }, [sheet, isOverlayOpen]);

  return {
    handleNeighborhoodSheetChange(index: number) {
      sheetIndices.current.neighborhood = index;
    },
  };
}
