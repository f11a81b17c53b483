import type { RidePlace } from '@core/features/rides/types';
import { Heading } from '@kit/typography/families';
import { useCurrentLocation, useUserPreferences } from '../accessors';
import { PlaceSearchResult, PlaceSearchResultLoader } from '../parts/place-results';
import { Section } from '../parts/Section';

interface Props {
  onPress: (place: RidePlace) => void;
}

export function UserLocation({ onPress }: Props) {
  const { isLoading, location } = useCurrentLocation();
  if (isLoading) return <PlaceSearchResultLoader />;
  if (!location) return null;
  return (
    <PlaceSearchResult
      kind="location"
      title="My location"
      subtitle={location.secondaryText}
      onPress={() => onPress(location)}
    />
  );
}

/** The member's home, as the ride partner knows it. */
export function Favorites({ onPress }: Props) {
  const { isLoading, data } = useUserPreferences();
  const { street, formatted, latitude, longitude } = data?.homeAddress ?? {};
  if (isLoading) return <PlaceSearchResultLoader />;
  if (!street || !formatted || !latitude || !longitude) return null;
  const home = { mainText: 'Home', secondaryText: street, address: formatted, lat: latitude, lng: longitude };
  return (
    <Section gap="between-xs">
      <Heading.Xxs color="element/foreground/content/on-surface-alternate">Favorites</Heading.Xxs>
      <PlaceSearchResult kind="home" title="Home" subtitle={street} onPress={() => onPress(home)} />
    </Section>
  );
}
