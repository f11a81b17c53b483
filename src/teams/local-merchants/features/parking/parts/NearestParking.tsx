import { distanceBetween, type Point } from '@core/features/location/distance';
import { getMerchantDisplayName, getMerchantPosition } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { useParkingNearMember } from '../use-parking';

function describe({ entityData }: MerchantEntity, position?: Point, origin?: Point | null) {
  const distance = position && origin && formatKMsToMiles(distanceBetween(origin, position));
  return [entityData.streetAddress, distance].filter(Boolean).join(' · ');
}

interface Props {
  nearby: ReturnType<typeof useParkingNearMember>;
  onViewAll: () => void;
}

/** The closest garages and lots. */
export function NearestParking({ nearby, onViewAll }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { activeCoordinates, currentData, isError, error, isFetching, isLocating, refetch } = nearby;
  if (isLocating) return <LoadingRowGroup count={4} />;
  if (!activeCoordinates) {
    return (
      <EmptyState
        icon="map-pin-regular"
        title="We don’t know where you are"
        text="Turn on location for Zelk to see parking near you."
      />
    );
  }
  if (!currentData && isError) {
    return (
      <ErrorState title="We couldn’t load parking near you" onRetry={refetch} isRetrying={isFetching} error={error} />
    );
  }
  if (!currentData) return <LoadingRowGroup count={4} />;
  if (currentData.entities.length === 0) {
    return (
      <EmptyState
        icon="parking-regular"
        title="No parking near you yet"
        text="We’re adding new locations all the time."
      />
    );
  }
  return (
    <RowGroup title="Closest to you" action={<ButtonLink content="View all" onPress={onViewAll} />}>
      {currentData.entities.map((merchant) => (
        <LinkRow
          key={merchant.id}
          leading={<Thumbnail variant="image" src={merchant.entityData.coverImageUrl} />}
          title={getMerchantDisplayName(merchant) ?? 'Parking'}
          note={describe(merchant, getMerchantPosition(merchant), activeCoordinates)}
          onPress={() => navigateTo('Merchant', { merchantId: merchant.id })}
        />
      ))}
    </RowGroup>
  );
}
