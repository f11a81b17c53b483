import { EQUINOX_FALLBACK_IMAGE_URL } from '@core/features/gym/constants';
import { buildEquinoxZelkLocationId } from '@core/features/gym/rules';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SplitRow } from '@kit/layout/SplitRow';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useState } from 'react';
import { View } from 'react-native';
import {
  type ClubWithAmenities,
  useEffectiveCoordinates,
  useEquinoxHomeClubFacility,
  useFacilitiesWithAmenities,
  useNearestLocations,
} from '../clubs';
import { AmenityGrid } from '../parts/EquinoxLocationCard';
import { NoClubs } from '../sheets/EditFacilitySheet';

export const HERO_IMAGE_HEIGHT = 200;

interface InfoProps {
  label: string;
  name: string;
  address: string;
  onPrevious?: () => void;
  onNext?: () => void;
}

/** A club's name and address, between the other clubs. */
export function LocationInfoRow({ label, name, address, onPrevious, onNext }: InfoProps) {
  const styles = useThemedStyles(sheet);
  const arrow = (icon: 'caret-left-bold' | 'caret-right-bold', accessibilityLabel: string, onPress?: () => void) => (
    <View style={!onPress && styles.disabled}>
      <ButtonIcon
        icon={icon}
        size="small"
        color="secondary"
        accessibilityLabel={accessibilityLabel}
        isDisabled={!onPress}
        onPress={onPress}
      />
    </View>
  );
  return (
    <SplitRow
      end={
        <Box flexDirection="row" gap="between-md">
          {arrow('caret-left-bold', 'Previous club', onPrevious)}
          {arrow('caret-right-bold', 'Next club', onNext)}
        </Box>
      }
    >
      <Box gap="between-3xs">
        {label ? <Secondary.Xs>{label}</Secondary.Xs> : null}
        <Strong.Sm aria-live="polite">{name}</Strong.Sm>
        {address ? (
          <View style={styles.address}>
            <Icon token="map-pin-regular" size="content-2xs-h" color={SECONDARY_COLOR} />
            <Secondary.Sm style={{ flexShrink: 1 }}>{address}</Secondary.Sm>
          </View>
        ) : null}
      </Box>
    </SplitRow>
  );
}

export function LocationInfoRowSkeleton() {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.info}>
      <Box flex={1} gap="between-xs">
        <Skeleton width="30%" height={12} />
        <Skeleton width="60%" height={18} />
        <Skeleton width="45%" height={13} />
      </Box>
    </View>
  );
}

interface CardProps extends Pick<InfoProps, 'onPrevious' | 'onNext'> {
  club: ClubWithAmenities;
  /** "Nearest club · 0.4 mi away" */
  label: string;
  onPress?: () => void;
}

export function EquinoxLandingLocationCard({ club, label, onPress, ...arrows }: CardProps) {
  const styles = useThemedStyles(sheet);
  const { facility, amenities, address, city } = club;
  return (
    <View style={styles.card}>
      <PressTarget
        role="button"
        accessibilityLabel={`See ${facility.name}`}
        onPress={onPress}
        style={styles.hero}
        pressedStyle={styles.pressed}
      >
        <CoreImage source={{ uri: facility.imageUrl || EQUINOX_FALLBACK_IMAGE_URL }} style={styles.picture} />
      </PressTarget>
      <Box gap="between-md" p="padding-3xl">
        <LocationInfoRow
          label={label}
          name={facility.name ?? ''}
          address={[address, city].filter(Boolean).join(', ')}
          {...arrows}
        />
        {amenities.length > 0 && <AmenityGrid amenities={amenities} />}
      </Box>
    </View>
  );
}

interface BrowserProps extends ReturnType<typeof useClubs> {
  onOpenClub: (merchantCatalogId: string) => void;
}

/** The club of a linked member comes before the nearest ones. */
export function useClubs(pageSize?: number) {
  const { effectiveCoords, hasPosition } = useEffectiveCoordinates();
  const { memberDetails, isLinked, isMemberDetailsSettled } = useEquinoxSignUpState();
  const homeClubId = isLinked ? memberDetails?.equinoxMembershipInfo?.facilityId : undefined;
  const { homeClubNearbyLocation, isLoadingHomeClub } = useEquinoxHomeClubFacility({
    zelkLocationId: buildEquinoxZelkLocationId(homeClubId),
    currentCoordinates: effectiveCoords,
  });
  const home = useFacilitiesWithAmenities(homeClubNearbyLocation ? [homeClubNearbyLocation] : []);
  const { facilitiesWithAmenities: nearest, ...paging } = useNearestLocations(effectiveCoords, { pageSize });
  const [homeClub] = home.facilitiesWithAmenities;
  // It would take the place of the nearest one just as the member presses that.
  const isWaitingForHomeClub = useBriefWait(!isMemberDetailsSettled || isLoadingHomeClub);
  const isHomeClub = ({ facility }: ClubWithAmenities) => facility.zelkLocationId === homeClub?.facility.zelkLocationId;
  const nameOf = (club: ClubWithAmenities) => {
    if (isHomeClub(club)) return 'Your club';
    return hasPosition && club === nearest[0] ? 'Nearest club' : undefined;
  };
  return {
    ...paging,
    isLoadingLocations: paging.isLoadingLocations || isWaitingForHomeClub,
    clubs: homeClub ? [homeClub, ...nearest.filter((club) => !isHomeClub(club))] : nearest,
    labelOf(club: ClubWithAmenities): string {
      const isFar = hasPosition && club.distanceInKm > 0;
      return [nameOf(club), isFar && `${formatKMsToMiles(club.distanceInKm)} away`].filter(Boolean).join(' · ');
    },
  };
}

/** One club at a time. */
export function ClubBrowser({ clubs, labelOf, isLoadingLocations, loadMore, onOpenClub, ...query }: BrowserProps) {
  const styles = useThemedStyles(sheet);
  // By its id: the member's own club may come in front of it, and near another place it isn't on the list.
  const [shownId, setShownId] = useState<string>();
  const shown = Math.max(
    clubs.findIndex(({ facility }) => facility.zelkLocationId === shownId),
    0,
  );
  const club = clubs[shown];

  if (isLoadingLocations) {
    return (
      <LoadingState label="Loading clubs">
        <View style={styles.card}>
          <Skeleton width="100%" height={HERO_IMAGE_HEIGHT} borderRadius={0} />
          <Box p="padding-3xl">
            <LocationInfoRowSkeleton />
          </Box>
        </View>
      </LoadingState>
    );
  }
  if (!club) return <NoClubs isLoading={false} query={query} />;

  const show = (index: number) => setShownId(clubs[index]?.facility.zelkLocationId);
  function showNext() {
    show(shown + 1);
    // By the time the last club is on screen, the next page is there.
    if (shown + 2 >= clubs.length) loadMore();
  }
  const { merchantCatalogId } = club.facility;
  return (
    <EquinoxLandingLocationCard
      club={club}
      label={labelOf(club)}
      onPress={merchantCatalogId ? () => onOpenClub(merchantCatalogId) : undefined}
      onPrevious={shown > 0 ? () => show(shown - 1) : undefined}
      onNext={shown < clubs.length - 1 ? showNext : undefined}
    />
  );
}

const sheet = createThemedStyleSheet({
  card: {
    borderRadius: 16,
    overflow: 'hidden',
    borderWidth: 0.5,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  hero: { height: HERO_IMAGE_HEIGHT },
  picture: { width: '100%', height: '100%' },
  pressed: { opacity: 0.8 },
  info: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  address: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  disabled: { opacity: 0.3 },
});
