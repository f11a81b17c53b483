import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import type { SheetRecord } from '@core/services/content/records';

/** What a tile of the feed explains, open from the start. */
export default function FeedSheet({ sheet }: { sheet: SheetRecord }) {
  const { ref, isOpen, close } = useCmsContentSheet(true);
  return <CmsContentSheet {...sheet} sheetRef={ref} isOpen={isOpen} closeSheet={close} />;
}
