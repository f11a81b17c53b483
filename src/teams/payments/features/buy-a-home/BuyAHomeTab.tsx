import { useAppDispatch } from '@core/features/store/hooks';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { useEffect } from 'react';
import { HomeTeamCards } from '../home-team/parts/HomeTeamCards';
import { BuyHomeTrackingEvents, trackHomeClick, trackHomeView } from './events';
import { DynamicContent } from './parts/DynamicContent';
import { EqualHousingDisclaimer } from './parts/EqualHousingDisclaimer';
import { HomesCarousel } from './parts/HomesCarousel';
import { MainTabFilters } from './parts/MainTabFilters';
import { BuyingProfileGateCard } from './parts/profile-pieces';
import { type PreferencesEditor, PriceInputSheet } from './parts/search-sheets';
import { formatRoundedDollars } from './rules';
import { editSearchPreferences, setSearchArea } from './state';
import { type HomeSearch, HomeSearchContext, useRowOfHomes, useSearchPreferences } from './use-home-search';

function MonthlyPayment({ search }: { search: HomeSearch }) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { open, ...priceSheet } = useZelkSheet();
  const editor: PreferencesEditor = {
    preferences: search.preferences,
    onChange: (edits) => dispatch(editSearchPreferences(edits)),
  };
  function viewMap() {
    trackHomeClick(BuyHomeTrackingEvents.CLICK_VIEW_MAP);
    navigateTo('HomesMap');
  }
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-md">
        <Box>
          <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
            <Secondary.Sm>Monthly payment up to</Secondary.Sm>
            <ButtonLink content="Change" size="small" accessibilityLabel="Change monthly payment" onPress={open} />
          </Box>
          <Amount size="sm">{formatRoundedDollars(search.preferences.maxPaymentAmount)}</Amount>
        </Box>
        <MainTabFilters {...editor} area={search.area} onAreaChange={(area) => dispatch(setSearchArea(area))} />
        <Button content="View map" leftIcon="map-trifold-regular" size="large" behavior="fill" onPress={viewMap} />
        <PriceInputSheet {...priceSheet} {...editor} />
      </Box>
    </Card>
  );
}

function HomesInBudget({ homes, error, retry }: ReturnType<typeof useRowOfHomes>) {
  if (homes?.length === 0) {
    return (
      <EmptyState
        icon="house-line-regular"
        title="No homes match your search"
        text="Try a higher monthly payment, fewer filters or another city."
      />
    );
  }
  return (
    <HomesCarousel
      title="Homes in your budget"
      trackingId="in-budget"
      contentId="in-budget"
      homes={homes ?? []}
      isLoading={!homes}
      error={error}
      onRetry={retry}
      showViewMore
    />
  );
}

function BuyAHomeContent({ search }: { search: HomeSearch }) {
  const { navigation, navigateTo } = useZelkNavigation();
  const autoOpenAgentTour = useRouteParams<'RentHome'>()?.autoOpenAgentTour === true;
  // The form is open by then. The same link must be able to ask for it again.
  useEffect(() => {
    if (autoOpenAgentTour) navigation.setParams({ autoOpenAgentTour: undefined });
  }, [autoOpenAgentTour, navigation]);
  const { googlePlaceId, latitude, longitude } = search.area;
  const inBudget = useRowOfHomes(search, search.preferences, search.isEdited);
  const { annualIncome } = search.profile;
  return (
    <>
      <MonthlyPayment search={search} />
      <HomesInBudget {...inBudget} />
      {!annualIncome && <BuyingProfileGateCard />}
      <RowGroup>
        <LinkRow icon="heart-regular" title="Saved homes" onPress={() => navigateTo('SavedHomes')} />
        {Boolean(annualIncome) && (
          <LinkRow
            icon="identification-card-regular"
            title="Buying profile"
            note="Your income, debts and credit score"
            onPress={() => navigateTo('BuyingProfile')}
          />
        )}
      </RowGroup>
      <Box gap="between-sm">
        <SectionHeading title="Your home team" />
        <HomeTeamCards autoOpenAgentTour={autoOpenAgentTour} />
      </Box>
      {/* Collections narrow the search, so they have nothing to add when it finds nothing. */}
      {inBudget.homes?.length !== 0 && !inBudget.error && (
        <HomeSearchContext value={search}>
          <DynamicContent location={googlePlaceId ?? { latitude, longitude }} />
        </HomeSearchContext>
      )}
      <EqualHousingDisclaimer />
    </>
  );
}

/** The Rent tab's page for buying a home. */
export default function BuyAHomeTab() {
  const query = useSearchPreferences();
  useEffect(() => {
    trackHomeView(BuyHomeTrackingEvents.VIEW_TAB);
    trackHomeView(BuyHomeTrackingEvents.VIEW_LANDING_PAGE);
  }, []);
  return (
    <QueryView query={query} errorTitle="We couldn’t load homes" loading={<LoadingRowGroup count={3} />}>
      {(search) => <BuyAHomeContent search={search} />}
    </QueryView>
  );
}
