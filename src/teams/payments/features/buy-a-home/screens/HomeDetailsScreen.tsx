import { shareLink } from '@app/shared/links/share-link';
import { useTask } from '@app/shared/tasks/use-task';
import { isNotFound } from '@core/services/errors/error-checks';
import { formatNumber } from '@core/services/format/shared-formatters';
import { SHARE_ORIGIN } from '@core/services/navigation/link-settings';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import { isAfterCurrentTime } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { CoreImage } from '@kit/images/CoreImage';
import { ImageViewer } from '@kit/images/ImageViewer';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Amount } from '@kit/typography/Amount';
import { Body, Heading } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { LowestDownPayment, type MortgageOptimization } from '../constants';
import { BuyHomeTrackingEvents, trackHomeClick, trackHomeView } from '../events';
import { EqualHousingDisclaimer } from '../parts/EqualHousingDisclaimer';
import { FavoriteButton } from '../parts/HomeCard';
import { SimilarHomes, useCardWidths } from '../parts/HomesCarousel';
import {
  FallbackScreen,
  HomeFeatureItem,
  HomeNotFound,
  NeighborhoodTabScreen,
  OpenHouse,
} from '../parts/listing-pieces';
import { PricingSection } from '../parts/PricingSection';
import { IncomeSheet } from '../parts/profile-pieces';
import { useGetAgentMatchQuery, useGetBuyingPowerProfileQuery, useGetPropertyDetailsQuery } from '../requests';
import { describeSize, formatRoundedDollars, joinAddress } from '../rules';
import { selectHomeSearch } from '../state';
import { formatTourTime } from '../tour/rules';
import { ScheduleTourSheet } from '../tour/ScheduleTourSheet';
import type { HomePhoto, PropertyDetails } from '../types';

function Gallery({ photos }: { photos: HomePhoto[] }) {
  const { fullWidth: width } = useCardWidths();
  const [page, setPage] = useState(0);
  const [isViewing, setViewing] = useState(false);
  return (
    <Box>
      <PaginatedCarousel
        data={photos}
        width={width}
        onPageChange={setPage}
        renderItem={({ item, index }) => (
          <PressTarget
            role="button"
            accessibilityLabel={`View photo: ${item.label}`}
            tabIndex={index === page ? 0 : -1}
            onPress={() => setViewing(true)}
          >
            <CoreImage source={{ uri: item.url }} style={{ width, aspectRatio: 1.5, borderRadius: 16 }} />
          </PressTarget>
        )}
      />
      <ImageViewer
        isOpen={isViewing}
        images={photos.map(({ url, label }) => ({ uri: url, label, caption: label }))}
        initialIndex={page}
        onClose={() => setViewing(false)}
      />
    </Box>
  );
}

function AboutTab({ home }: { home: PropertyDetails }) {
  const yesOrNo = (has?: boolean | null) => (typeof has === 'boolean' ? ['No', 'Yes'][Number(has)] : undefined);
  const features = [
    ['house-line-regular', 'Type', home.propertyType],
    ['calendar-blank-regular', 'Year built', home.yearBuilt],
    ['ruler-regular', 'Living area', home.livingArea && `${formatNumber(home.livingArea)} sq ft`],
    ['garage-regular', 'Garage', yesOrNo(home.hasGarage)],
    ['stack-regular', 'Basement', yesOrNo(home.hasBasement)],
    ['swimming-pool-regular', 'Pool', yesOrNo(home.hasPool)],
  ] as const;
  return (
    <>
      <Body.Md>{home.description}</Body.Md>
      <Box flexDirection="row" flexWrap="wrap" rowGap="between-lg">
        {features.map(([icon, title, value]) =>
          value ? <HomeFeatureItem key={title} icon={icon} title={title} description={String(value)} /> : null,
        )}
      </Box>
    </>
  );
}

function shareHome({ listingId, street, city }: PropertyDetails) {
  trackHomeClick(BuyHomeTrackingEvents.SHARE_PROPERTY, { propertyId: listingId });
  const link = `${SHARE_ORIGIN}${ScreenPaths.HomeDetails.replace(':propertyId', encodeURIComponent(listingId))}`;
  void shareLink({ title: street, text: `Take a look at ${joinAddress(street, city)}: ${link}` });
}

function ListingActions({ home }: { home: PropertyDetails }) {
  const { open, ...sheet } = useZelkSheet();
  const [isSchedulingTour, setSchedulingTour] = useState(true);
  const { data: match, isLoading, refetch } = useGetAgentMatchQuery();
  const contacting = useTask('We couldn’t load your requests. Please try again.');
  const { tourAt, timeZone } = match?.requests.find(({ subject }) => subject === home.listingId) ?? {};
  const isTourAhead = useClock(() => isAfterCurrentTime(tourAt));
  const tourTime = isTourAhead && tourAt && formatTourTime(tourAt, timeZone ?? home.timeZone);
  function start(isTour: boolean) {
    const { OPEN_REQUEST_TOUR, OPEN_CONTACT_AGENT } = BuyHomeTrackingEvents;
    trackHomeClick(isTour ? OPEN_REQUEST_TOUR : OPEN_CONTACT_AGENT, { propertyId: home.listingId });
    setSchedulingTour(isTour);
    open();
  }
  async function contactAgent() {
    // A question would move a tour that nobody knows of.
    if (!match) await refetch().unwrap();
    start(false);
  }
  return (
    <Box flexDirection="row" gap="between-sm">
      <ButtonIcon
        icon="chat-circle-regular"
        color="secondary"
        size="large"
        accessibilityLabel="Contact an agent"
        isDisabled={contacting.isRunning}
        onPress={() => void contacting.run(contactAgent)}
      />
      <Box flex={1}>
        {/* A talk with an agent counts as a request too, and mustn't keep anybody from a tour. */}
        <Button
          content={tourTime ? 'Request another time' : 'Request a tour'}
          size="large"
          behavior="fill"
          isLoading={isLoading}
          onPress={() => start(true)}
        />
        {tourTime && <Secondary.Xs style={styles.requested}>{`Requested for ${tourTime}`}</Secondary.Xs>}
        <ScheduleTourSheet
          {...sheet}
          homeInfo={home}
          isSchedulingTour={isSchedulingTour}
          requestedAt={isTourAhead ? tourAt : undefined}
        />
      </Box>
    </Box>
  );
}

const HomeLoading = () => (
  <LoadingState>
    <Skeleton height={230} borderRadius={16} />
    <Box gap="between-md">
      <Skeleton width="45%" height={32} />
      <Skeleton width="65%" height={20} />
      <Skeleton width="50%" height={14} />
    </Box>
    <Skeleton height={44} borderRadius={22} />
    <Skeleton height={180} borderRadius={16} />
  </LoadingState>
);

export default function HomeDetailsScreen({ route }: ScreenProps<'HomeDetails'>) {
  const { propertyId } = route.params;
  const { data: profile, isLoading: isLoadingProfile } = useGetBuyingPowerProfileQuery();
  const { edits } = useSelector(selectHomeSearch);
  const [chosen, setChosen] = useState<MortgageOptimization>();
  const [tab, setTab] = useState(0);
  const mortgageOptimization =
    chosen ?? edits?.mortgageOptimization ?? profile?.buyingPowerPreferences?.mortgageOptimization ?? LowestDownPayment;
  const query = useGetPropertyDetailsQuery(
    { propertyId, mortgageOptimization },
    { skip: !propertyId || isLoadingProfile },
  );
  // The page stays up while the same home is priced another way, and without the old price if that fails.
  const [latest, setLatest] = useState(query.data);
  if (query.data && query.data !== latest) setLatest(query.data);
  const home = latest?.listingId === propertyId ? latest : undefined;

  useEffect(() => {
    trackHomeView(BuyHomeTrackingEvents.ENTER_PROPERTY_DETAILS, { propertyId });
    return () => trackHomeView(BuyHomeTrackingEvents.EXIT_PROPERTY_DETAILS, { propertyId });
  }, [propertyId]);

  if (!propertyId) return <FallbackScreen />;
  if (isNotFound(query.error)) return <HomeNotFound />;
  if (!home) {
    return (
      <Page>
        <QueryView
          query={{ ...query, currentData: home }}
          errorTitle="We couldn’t load this home"
          loading={<HomeLoading />}
        />
      </Page>
    );
  }
  const isOffMarket = home.listingActive === false;
  const monthlyMortgage = query.isError && !query.data ? undefined : home.monthlyMortgage;
  return (
    <Page
      testID="home-details"
      action={
        <Box flexDirection="row">
          <ButtonIcon
            icon="share-regular"
            color="secondary"
            treatment="ghost"
            accessibilityLabel="Share"
            onPress={() => shareHome(home)}
          />
          <FavoriteButton home={home} color="secondary" treatment="ghost" />
        </Box>
      }
      footer={isOffMarket ? undefined : <ListingActions home={home} />}
    >
      <Box gap="between-2xs">
        <Gallery photos={home.photos} />
        {isOffMarket && <Badge content="Listing no longer available" color="warning" />}
        <Box flexDirection="row" alignItems="baseline" flexWrap="wrap" columnGap="between-xs">
          {monthlyMortgage ? <Amount size="sm">{formatRoundedDollars(monthlyMortgage)}</Amount> : null}
          <Secondary.Sm>
            {[monthlyMortgage && '/mo.', home.listPrice && `Listed at ${formatRoundedDollars(home.listPrice)}`]
              .filter(Boolean)
              .join(' · ')}
          </Secondary.Sm>
        </Box>
        <Heading.Sm>{home.street}</Heading.Sm>
        <Secondary.Sm>{joinAddress(home.city, [home.state, home.zipCode].filter(Boolean).join(' '))}</Secondary.Sm>
        <Secondary.Sm>{describeSize(home)}</Secondary.Sm>
      </Box>
      <OpenHouse home={home} />
      <ButtonSegmented
        accessibilityLabel="Section"
        choices={3}
        size="small"
        segmentContent={['Pricing', 'About', 'Area']}
        position={tab}
        onPositionChange={setTab}
      />
      {tab === 0 && <PricingSection home={home} optimization={mortgageOptimization} onOptimizationChange={setChosen} />}
      {tab === 1 && <AboutTab home={home} />}
      {tab === 2 && <NeighborhoodTabScreen home={home} />}
      <SimilarHomes home={home} />
      <EqualHousingDisclaimer />
      <IncomeSheet />
    </Page>
  );
}

const styles = StyleSheet.create({ requested: { marginTop: 6, textAlign: 'center' } });
