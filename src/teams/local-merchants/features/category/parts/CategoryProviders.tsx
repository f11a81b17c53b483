import {
  FilterProvider,
  PlxPlacementFilteredProvider,
  usePlxPlacementFilteredContext,
} from '@core/features/categories/filter-state';
import { themeContextFromCategorySheetToken } from '@core/features/categories/tokens';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import { getMerchantPdpNavParams } from '@core/features/placements/offer-card';
import { PlxRoutingProvider } from '@core/features/placements/routing';
import type { PlxOffer } from '@core/features/placements/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { canListGymClasses } from '../../gym/links';
import { toMerchantVisit } from '../dining-params';

/** Opens merchants over the screen, and tells them who comes when. */
function MerchantRouting({ children }: { children: ReactNode }) {
  const { navigateToModal } = useZelkNavigation();
  const visit = toMerchantVisit(usePlxPlacementFilteredContext());

  function openMerchant(offer: PlxOffer) {
    const params = getMerchantPdpNavParams(offer);
    if (params) navigateToModal('Merchant', { ...params, visit });
    return Boolean(params);
  }

  return <PlxRoutingProvider value={{ MAP_PDP: openMerchant }}>{children}</PlxRoutingProvider>;
}

/** What a screen with a category list needs. Its filters never touch those of the Nearby tab. */
export function CategoryProviders({ categoryToken, children }: { categoryToken: string; children: ReactNode }) {
  return (
    <PlxPlacementFilteredProvider>
      <MerchantRouting>
        <FilterProvider>
          <ThemeProvider colorOptions={{ context: themeContextFromCategorySheetToken(categoryToken) }}>
            <WithinEquinoxFlow mountManageSheet={false} isActive={canListGymClasses(categoryToken)}>
              <PlxFootnoteScreenProvider categoryToken={categoryToken}>{children}</PlxFootnoteScreenProvider>
            </WithinEquinoxFlow>
          </ThemeProvider>
        </FilterProvider>
      </MerchantRouting>
    </PlxPlacementFilteredProvider>
  );
}
