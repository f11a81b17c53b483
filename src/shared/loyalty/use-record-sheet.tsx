import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import type { SheetRecord, StatusBenefitRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { useState } from 'react';

/** One content sheet for a list whose items each have their own record. Render `sheet` beside the list. */
export function useRecordSheet() {
  const { ref, isOpen, open, close } = useCmsContentSheet();
  const [record, setRecord] = useState<SheetRecord>();
  return {
    sheet: record && <CmsContentSheet {...record} sheetRef={ref} isOpen={isOpen} closeSheet={close} />,
    openSheet(next: SheetRecord | null | undefined) {
      if (!next) return;
      setRecord(next);
      open();
    },
  };
}

/** A benefit is explained by a sheet or by a page of the website. */
export function useBenefitDetails() {
  const { sheet, openSheet } = useRecordSheet();
  return {
    sheet,
    openBenefit({ sheetOrPage, page, sheet: record }: StatusBenefitRecord) {
      if (page && (sheetOrPage === 'page' || !record)) void openLink(`/benefits/${encodeURIComponent(page.slug)}`);
      else openSheet(record);
    },
  };
}
