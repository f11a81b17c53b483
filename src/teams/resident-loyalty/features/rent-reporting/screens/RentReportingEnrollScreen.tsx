import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useLoadedProperty } from '../hooks';
import { INNEnrollScreen } from '../parts/INNEnrollScreen';
import { OONEnrollScreen } from '../parts/OONEnrollScreen';

export default function RentReportingEnrollScreen({ route }: ScreenProps<'RentReportingEnroll'>) {
  const { navigateTo } = useZelkNavigation();
  const { unitUuid, isRental, inNetwork, isLoading, hasFailed, error, retry } = useLoadedProperty();
  if (isLoading) return <ScreenLoading />;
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
  return inNetwork ? (
    <INNEnrollScreen key={unitUuid} title={route.params?.title} />
  ) : (
    <OONEnrollScreen key={unitUuid} />
  );
}
