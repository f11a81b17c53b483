import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { useFlag } from '@core/features/flags/flag-client';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { buildBladeRegionNavParams } from '@travel/blade/search';
import { openBladeSearch, useSignInGate } from '../travel-search/search-routing';
import { BladeSearchForm } from './parts/BladeSearchForm';
import { BladeStatusTiles } from './parts/StatusTiles';

/** Searches for helicopter flights on the Travel tab. A guest signs in first. */
export function BladeSearchTab() {
  const { navigateTo } = useZelkNavigation();
  const isOn = useFlag('appTravelBlade');
  return (
    <>
      <BladeSearchForm
        onBeforeSearch={useSignInGate()}
        onSearch={(search) => {
          const { from, to, departDate, arrivalTime, numAdults } = search;
          const region = buildBladeRegionNavParams(from, to, departDate, arrivalTime, numAdults);
          openBladeSearch(navigateTo, search, isOn && region ? { ...region } : undefined);
        }}
      />
      <CreditsCard category={CreditCategory.Blade} />
      <BladeStatusTiles />
    </>
  );
}
