import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { useAuthEnforcer } from '@core/features/auth/selectors';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { TravelSearchTab } from '@travel/search/enums';
import { Activity, type ComponentType, useState } from 'react';
import { CarServiceSearchTab } from '../chauffeur/CarServiceSearchTab';
import { FlightSearchForm } from '../flight-search/parts/FlightSearchForm';
import { BladeSearchTab } from '../helicopter/BladeSearchTab';
import { useBladeContent } from '../helicopter/content';
import { HotelSearchForm } from '../hotel-search/parts/HotelSearchForm';
import { TravelTabBar } from '../travel-search/parts/TravelTabBar';
import { useSignInGate } from '../travel-search/search-routing';
import TripPlannerForm from '../trip-planner/TripPlannerForm';
import { useWantedTab } from './wanted-tab';

/** Open to guests, who sign in when they choose a flight. */
const FlightSearchTab = () => <FlightSearchForm navigateTo={useZelkNavigation().navigateTo} />;

/** Hotels have prices for members, so a guest signs in first. */
const HotelSearchTab = () => (
  <>
    <HotelSearchForm navigateTo={useZelkNavigation().navigateTo} onBeforeSearch={useSignInGate()} />
    <CreditsCard category={CreditCategory.Hotel} />
  </>
);

/** Plans a trip, alone or with a travel advisor. */
const TripPlannerTab = () => <TripPlannerForm />;

interface SearchTab {
  id: TravelSearchTab;
  label: string;
  icon: IconToken;
  Search: ComponentType;
}

/**
 * The kinds of travel that can be searched, in the order of `TravelSearchTab`. A form that needs a signed-in member
 * gets `useSignInGate`; `search-routing.ts` knows where helicopter and chauffeur searches lead.
 */
const SEARCH_TABS: readonly SearchTab[] = [
  { id: TravelSearchTab.Flights, label: 'Flights', icon: 'airplane-tilt-regular', Search: FlightSearchTab },
  { id: TravelSearchTab.Hotels, label: 'Hotels', icon: 'bed-regular', Search: HotelSearchTab },
  { id: TravelSearchTab.Blade, label: 'Helicopters', icon: 'helicopter-regular', Search: BladeSearchTab },
  { id: TravelSearchTab.TripPlanner, label: 'Plan a trip', icon: 'map-trifold-regular', Search: TripPlannerTab },
  { id: TravelSearchTab.CarService, label: 'Chauffeur', icon: 'car-profile-regular', Search: CarServiceSearchTab },
];

/** Read before the member chooses a tab: what stands below its form would come in late, and push the trips away. */
function useOffersAhead() {
  const { isAuthenticated } = useAuthEnforcer();
  useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Hotel });
  useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Blade });
  useBladeContent();
}

/** One form for each kind of travel. */
export default function TravelSearch() {
  const [selected, select] = useWantedTab(SEARCH_TABS, TravelSearchTab.Flights);
  const [opened, setOpened] = useState([selected]);
  if (!opened.includes(selected)) setOpened([...opened, selected]);
  useOffersAhead();
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Card layout="dense">
        <Box gap="between-md">
          {SEARCH_TABS.length > 1 && (
            <TravelTabBar label="Search for" tabs={SEARCH_TABS} selected={selected} onSelect={select} inset={0} />
          )}
          {/* A form keeps what was chosen in it while the member looks at another one. */}
          {SEARCH_TABS.filter(({ id }) => opened.includes(id)).map(({ id, Search }) => (
            <Activity key={id} mode={id === selected ? 'visible' : 'hidden'}>
              <Search />
            </Activity>
          ))}
        </Box>
      </Card>
    </ThemeProvider>
  );
}
