import { Progressive } from '@app/shared/offers/Progressive';
import { useGetPackagesQuery } from '@core/features/resident-services/requests';
import { Badge } from '@kit/controls/badges/Badge';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { DetailRow, ResidentPage, ServiceSheet, useResidency } from '../../parts/service-page';
import { groupPackagesByDate, type PackageDetails, toPackageDetails, UNKNOWN } from './rules';

/** Years of them are listed. */
const DAYS_AT_FIRST = 10;

const PackageLabelImage = ({ url }: { url: string }) => (
  <>
    <DetailRow label="Photo" value="View full size" href={url} />
    <CoreImage source={{ uri: url }} useDynamicSizing={false} alt="Package label" style={styles.photo} />
  </>
);

function PackageDetailsSheet({ details, onClose }: { details: PackageDetails; onClose: () => void }) {
  return (
    <ServiceSheet title="Package details" onClose={onClose}>
      <DetailRow label="Carrier" value={details.carrier} />
      <DetailRow label="Pickup location" value={details.pickUpLocation} />
      <DetailRow label="Tracking number" value={details.trackingNumber} />
      <DetailRow label="Sender" value={details.sender} />
      <DetailRow label="Scanned on" value={details.scannedOn} />
      <DetailRow label="Scanned by" value={details.scannedBy} />
      {details.status === 'closed' && (
        <>
          <DetailRow label="Picked up on" value={details.pickedUpOn} />
          <DetailRow label="Picked up by" value={details.pickedUpBy} />
        </>
      )}
      {details.imageUrl && <PackageLabelImage url={details.imageUrl} />}
    </ServiceSheet>
  );
}

function PackageCard({ details, onPress }: { details: PackageDetails; onPress: (details: PackageDetails) => void }) {
  const isWaiting = details.status === 'open';
  const text = isWaiting ? details.pickUpLocation : details.trackingCarrier;
  return (
    <LinkRow
      icon="package-regular"
      title={details.sender || details.trackingCarrier || 'Package'}
      note={
        <Box gap="between-2xs" alignItems="flex-start">
          {text && text !== UNKNOWN ? <Secondary.Xs>{text}</Secondary.Xs> : null}
          {isWaiting && <Badge content="Ready" color="success" />}
        </Box>
      }
      onPress={() => onPress(details)}
    />
  );
}

function Packages() {
  const query = useGetPackagesQuery(useResidency(), { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const [shown, setShown] = useState<PackageDetails>();
  return (
    <Page title="Packages" onRefresh={query.refetch}>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your packages"
        empty={
          <EmptyState
            icon="package-regular"
            title="You don't have any packages yet."
            text="Packages delivered to your property will appear here."
          />
        }
      >
        {(all) => (
          <Progressive initialCount={DAYS_AT_FIRST}>
            {groupPackagesByDate(all).map(({ date, displayDate, packages }) => (
              <RowGroup key={date} title={displayDate}>
                {packages.map((parcel) => (
                  <PackageCard key={parcel.id} details={toPackageDetails(parcel)} onPress={setShown} />
                ))}
              </RowGroup>
            ))}
          </Progressive>
        )}
      </QueryView>
      {shown && <PackageDetailsSheet details={shown} onClose={() => setShown(undefined)} />}
    </Page>
  );
}

export default function MyPackagesScreen() {
  return (
    <ResidentPage>
      <Packages />
    </ResidentPage>
  );
}

const styles = StyleSheet.create({ photo: { height: 180, borderRadius: 12 } });
