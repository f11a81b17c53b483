import { selectIsHomeReported } from '@core/features/rent-reporting/state';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useLoadedProperty, useRentReporting } from '../hooks';
import { INNEnrollScreen } from '../parts/INNEnrollScreen';
import { OONEnrollScreen } from '../parts/OONEnrollScreen';

function EnrollHome({ inNetwork, title }: { inNetwork: boolean; title?: string }) {
  const { navigation } = useZelkNavigation();
  // As it was when the member came: whoever enrolls here sees the form until the receipt takes its place.
  const [wasReported] = useState(useSelector(selectIsHomeReported));
  if (wasReported) {
    return (
      <Page>
        <EmptyState
          icon="check-circle-regular"
          title="You’re already enrolled"
          text="Rent reporting is on for this home."
          action={{
            label: 'See rent reporting',
            onPress: () => navigation.dispatch(StackActions.popTo('RentReportingView')),
          }}
        />
      </Page>
    );
  }
  return inNetwork ? <INNEnrollScreen title={title} /> : <OONEnrollScreen />;
}

export default function RentReportingEnrollScreen({ route }: ScreenProps<'RentReportingEnroll'>) {
  const { navigateTo } = useZelkNavigation();
  const { unitUuid, isRental, inNetwork, isLoading, hasFailed, error, retry } = useLoadedProperty();
  const { isRefreshed, query } = useRentReporting();
  if (isLoading || !(isRefreshed || query.currentData)) return <ScreenLoading />;
  if (hasFailed)
    return (
      <Page>
        <ErrorState title="We couldn’t load your home" onRetry={retry} error={error} />
      </Page>
    );
  if (!unitUuid || !isRental) {
    return (
      <Page>
        <EmptyState
          icon="house-line-regular"
          title="Choose the home you rent"
          text="We need your rental to set up rent reporting."
          action={{ label: 'Go to Rent', onPress: () => navigateTo('RentHome') }}
        />
      </Page>
    );
  }
  // What was corrected for one home's lease doesn't pass to another's.
  return <EnrollHome key={unitUuid} inNetwork={inNetwork} title={route.params?.title} />;
}
