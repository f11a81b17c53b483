import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import type { SheetRecord } from '@core/services/content/records';
import { openableLink } from '../../content/cms-route';

/** What a tile of the feed explains, open from the start. */
export default function FeedSheet({ sheet }: { sheet: SheetRecord }) {
  const { ref, isOpen, close } = useCmsContentSheet(true);
  const ctaText = openableLink(sheet.ctaRoute) ? sheet.ctaText : null;
  return <CmsContentSheet {...sheet} ctaText={ctaText} sheetRef={ref} isOpen={isOpen} closeSheet={close} />;
}
