import type { RidePlace } from '@core/features/rides/types';
import { Heading } from '@kit/typography/families';
import { useCurrentLocation, useHomePlace } from '../accessors';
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
  const { isLoading, home } = useHomePlace();
  if (isLoading) return <PlaceSearchResultLoader />;
  if (!home) return null;
  return (
    <Section gap="between-xs">
      <Heading.Xxs color="element/foreground/content/on-surface-alternate">Favorites</Heading.Xxs>
      <PlaceSearchResult
        kind="home"
        title={home.mainText}
        subtitle={home.secondaryText}
        onPress={() => onPress(home)}
      />
    </Section>
  );
}
