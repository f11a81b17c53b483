import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import type { SheetRecord, StatusBenefitRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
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

/** Undefined for a benefit that isn't explained on a page of the website. */
export function getBenefitPageOpener({ sheetOrPage, page, sheet }: StatusBenefitRecord): (() => void) | undefined {
  if (!page || (sheet && sheetOrPage !== 'page')) return undefined;
  return () => void openLink(`/benefits/${encodeURIComponent(page.slug)}`);
}

/** A benefit is explained by a sheet or by a page of the website. One without either has its own screen at least. */
export function useBenefitDetails() {
  const { sheet, openSheet } = useRecordSheet();
  const { navigateTo } = useZelkNavigation();
  return {
    sheet,
    openBenefit(benefit: StatusBenefitRecord) {
      const openPage = getBenefitPageOpener(benefit);
      if (openPage) openPage();
      else if (benefit.sheet) openSheet(benefit.sheet);
      else navigateTo('BenefitDetail', { benefitId: benefit.id });
    },
  };
}
