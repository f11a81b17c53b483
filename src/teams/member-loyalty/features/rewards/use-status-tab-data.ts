import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import { useStatusProgressSheet, useVantorStatus } from '../status/content';
import { useRewardsTabScroll } from './scroll';
import { RewardsTabRouteKey } from './tabs';

/** Each sheet is absent until its content has loaded, and stays absent if that fails. */
export function useStatusTabData() {
  const { scrollViewRef, onScroll } = useRewardsTabScroll(RewardsTabRouteKey.Status);
  const statusProgressSheet = useStatusProgressSheet();
  const vantorSheet = useVantorStatus()?.sheet ?? undefined;
  const { ref, isOpen, open, close } = useCmsContentSheet();
  return { statusProgressSheet, vantorSheet, ref, isOpen, close, openVantorSheet: open, scrollViewRef, onScroll };
}
