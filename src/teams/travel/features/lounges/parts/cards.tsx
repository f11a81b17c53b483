import { formatDistance } from '@core/features/zelk-card/lounges';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { Lounge } from '@travel/lounges/types';
import { useDestinationImage } from '../../flight-search/content';
import type { NearbyAirport } from '../../travel-search/requests';
import { LocationCard } from './LocationCard';

interface AirportCardProps {
  airport: NearbyAirport;
  /** Takes the place of the distance. */
  label?: string;
  distanceInMiles?: number;
}

export function AirportCard({ airport, label, distanceInMiles = airport.distanceInMiles }: AirportCardProps) {
  const { navigateTo } = useZelkNavigation();
  const { imageUrl, isLoading } = useDestinationImage(airport.iataCode);
  const distance = !label && distanceInMiles ? ` (${formatDistance(distanceInMiles)})` : '';
  return (
    <LocationCard
      type="airport"
      heading={airport.name}
      subheading={`${airport.iataCode}${distance}`}
      imageUrl={imageUrl}
      isLoadingImage={isLoading}
      badge={label}
      onPress={() => navigateTo('AvailableLounges', { airport })}
    />
  );
}

export function LoungeCard({ lounge }: { lounge: Lounge }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <LocationCard
      type="lounge"
      heading={lounge.name}
      subheading={lounge.terminal}
      imageUrl={lounge.images[0]?.url}
      onPress={() => navigateTo('Lounge', { lounge })}
    />
  );
}
