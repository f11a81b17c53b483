import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useEffect, useRef } from 'react';
import { ClickEventName, parkingLog, ViewEventName } from '../events';
import { BenefitTile, MetropolisAndZelkTerms, ZelkRewardsProgramTerms } from '../parts/benefits';
import { NearestParking } from '../parts/NearestParking';
import { ParkingHero } from '../parts/ParkingHero';
import { ParkingProfileCard } from '../parts/ParkingProfileCard';
import { RegisterCarSheet } from '../parts/RegisterCarSheet';
import { useParkingAccount, useParkingNearMember } from '../use-parking';

function ParkingTab() {
  const { navigateTo } = useZelkNavigation();
  const { account, isAuthenticated, isError, error, isFetching, refetch } = useParkingAccount();
  const isWaiting = useBriefWait(account === undefined && !isError);
  const nearby = useParkingNearMember();
  const sheet = useRef<Pick<SheetHandle, 'open'>>(null);
  useEffect(() => void parkingLog('ParkingTab').view(ViewEventName.ParkingTab), []);

  function viewLocations() {
    parkingLog('ParkingHero').click(ClickEventName.ViewLocationsButtonPressed);
    navigateTo('NeighborhoodHome', { category: 'parking' });
  }
  /** The list is ranked for members; guests get the map. */
  function viewAll() {
    if (isAuthenticated) navigateTo('NeighborhoodCategory', { categoryToken: 'PARKING.CATEGORY' });
    else viewLocations();
  }
  function register() {
    parkingLog('ParkingHero').click(ClickEventName.RegisterCarButtonPressed);
    if (isAuthenticated) sheet.current?.open();
    else navigateTo('LoginPrompt', { successParams: { screenName: 'Parking' } });
  }
  return (
    <>
      <ParkingHero
        center={nearby.activeCoordinates ?? undefined}
        merchants={nearby.currentData?.entities}
        isWaiting={isWaiting}
        onRegister={account === null ? register : undefined}
        onViewLocations={viewLocations}
      />
      {account && <ParkingProfileCard account={account} onRegister={register} />}
      {account === undefined && isError && (
        <ErrorState
          title="We couldn’t load your parking account"
          onRetry={refetch}
          isRetrying={isFetching}
          error={error}
        />
      )}
      {isWaiting ? <LoadingRowGroup count={4} /> : <NearestParking nearby={nearby} onViewAll={viewAll} />}
      <Box gap="between-sm">
        <SectionHeading title="Your parking benefits" />
        <BenefitTile title="Earn points¹" subtitle="Every time you park at a partner location" />
        <BenefitTile icon="car-front-fill" title="Drive in, drive out" subtitle="No ticket, no line at the machine" />
        <BenefitTile icon="map-pin-fill" title="Close by" subtitle="Garages and lots all over your neighborhood" />
      </Box>
      <Box gap="between-sm">
        <MetropolisAndZelkTerms />
        <ZelkRewardsProgramTerms />
      </Box>
      <RegisterCarSheet ref={sheet} />
    </>
  );
}

export default function ParkingScreen() {
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <Page title="Parking" testID="parking">
        <ParkingTab />
      </Page>
    </ThemeProvider>
  );
}
