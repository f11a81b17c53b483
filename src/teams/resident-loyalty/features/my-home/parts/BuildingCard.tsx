import type { HouseholdInformation } from '@core/features/lease-management/types';
import { titleUnit } from '@core/features/residence/address';
import type { ResidentUnit } from '@core/features/residence/types';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { AvatarGroup } from '@kit/controls/thumbnails/AvatarGroup';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useResidentDetails } from '../use-resident-details';
import { PropertyLogo } from './PropertyLogo';

const describeSize = ({ numberOfBedrooms, numberOfBathrooms, squareFeet }: HouseholdInformation) => [
  numberOfBedrooms === 0 ? 'Studio' : numberOfBedrooms && `${numberOfBedrooms} bed`,
  numberOfBathrooms && `${numberOfBathrooms} bath`,
  squareFeet && `${squareFeet.toLocaleString('en-US')} sq ft`,
];

/** The building, the unit and the people who live in it. */
export function BuildingCard({ home }: { home: ResidentUnit }) {
  const { leaseInfo, roommates, avatarsToDisplay, remainingRoommatesCount } = useResidentDetails();
  const place = [home.city, home.state].filter(Boolean).join(', ');
  const facts = [home.name && titleUnit(home.name), ...(leaseInfo ? describeSize(leaseInfo) : [place])];
  const names = roommates.map(
    ({ firstName, lastName }) => [firstName, lastName].filter(Boolean).join(' ') || 'a roommate',
  );
  return (
    <Box
      bg="element/background/surface"
      borderColor="element/foreground/contour/divider"
      radius="radius-lg"
      style={styles.card}
    >
      {home.propertyImageUrl && <CoreImage source={{ uri: home.propertyImageUrl }} style={styles.picture} alt="" />}
      <Box p="padding-3xl" gap="between-2xs">
        {home.inNetwork && <PropertyLogo propertyId={home.propertyId} propertyManagerId={home.propertyManagerId} />}
        <View style={[styles.line, home.leaseId !== undefined && styles.hasRoommates]}>
          <Heading.Md style={styles.name}>{home.propertyMarketingName ?? home.propertyName ?? home.lineOne}</Heading.Md>
          {roommates.length > 0 && (
            <AvatarGroup size="small" accessibilityLabel={`On your lease: ${names.join(', ')}`}>
              {avatarsToDisplay.map(({ residentId, initials }) => (
                <Avatar key={residentId} fallback={initials} size="small" />
              ))}
              {remainingRoommatesCount > 0 && <Avatar fallback={`+${remainingRoommatesCount}`} size="small" />}
            </AvatarGroup>
          )}
        </View>
        <Secondary.Xs>{facts.filter(Boolean).join(' · ')}</Secondary.Xs>
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderWidth: StyleSheet.hairlineWidth },
  picture: { width: '100%', aspectRatio: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  /** As high as their avatars, which come later and would push down what stands below. */
  hasRoommates: { minHeight: 42 },
  name: { flex: 1 },
});
