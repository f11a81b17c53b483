import type { VelloraModuleRecord } from '@app/shared/loyalty/member-day-types';
import { VelloraBanner } from '@app/shared/loyalty/VelloraBanner';
import { LocationMiniMap } from '@app/shared/maps/LocationMiniMap';
import { openMapsWithLocation } from '@app/shared/merchant/links';
import { openLink } from '@core/services/links/open-link';
import { formatClockTime } from '@core/services/time/date-pattern';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { getAmenityDescription, getDerizAmenityIcon } from '@travel/hotels/amenities';
import { formatHotelAddress } from '@travel/hotels/stays';
import type { Hotel } from '@travel/hotels/types';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AmenityContainer, Container } from '../../../parts/place-layout';
import { DVRABenefitsBlock } from './DVRABenefitsBlock';
import { CompactRoomCard } from './rooms';

const ADDRESS = /(https?:\/\/\S+)/;

/** Web addresses in the text open in the system's browser. */
export const HyperlinkedText = ({ text = '' }: { text?: string }) => (
  <Body.Sm color={SECONDARY_COLOR}>
    {text.split(ADDRESS).map((piece, index) =>
      index % 2 === 1 ? (
        <Body.Sm
          key={index}
          role="link"
          color={SECONDARY_COLOR}
          onPress={() => void openLink(piece, true)}
          style={styles.link}
        >
          {piece}
        </Body.Sm>
      ) : (
        piece
      ),
    )}
  </Body.Sm>
);

const InfoItem = ({ showBottomBorder = true, children }: { showBottomBorder?: boolean; children: ReactNode }) => (
  <Box
    borderColor="element/foreground/contour/divider"
    style={[styles.info, showBottomBorder && { borderBottomWidth: 1 }]}
  >
    {children}
  </Box>
);

function VelloraModule({ velloraModule }: Pick<Props, 'velloraModule'>) {
  if (!velloraModule) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <VelloraBanner velloraModule={velloraModule} />
    </ThemeProvider>
  );
}

/** More are shown on request. */
const FIRST_AMENITIES = 6;

function Amenities({ codes }: { codes: string[] }) {
  const [showsAll, setShowsAll] = useState(false);
  return (
    <Box gap="between-lg">
      <SectionHeading title="Amenities" />
      <Container compact>
        {(showsAll ? codes : codes.slice(0, FIRST_AMENITIES)).map((code) => (
          <AmenityContainer key={code} compact>
            <Icon token={getDerizAmenityIcon(code)} size="content-sm" color={SECONDARY_COLOR} />
            <Body.Sm style={styles.shrink}>{getAmenityDescription(code)}</Body.Sm>
          </AmenityContainer>
        ))}
      </Container>
      {/* “Show all” makes way for the rest. */}
      <SpokenMessage text={showsAll ? `Showing ${codes.length} amenities` : undefined} />
      {codes.length > FIRST_AMENITIES && !showsAll && (
        <ButtonLink content={`Show all ${codes.length} amenities`} onPress={() => setShowsAll(true)} />
      )}
    </Box>
  );
}

interface Props {
  /** The member-day banner, as `useHotelsVelloraModule` knows it. */
  velloraModule?: VelloraModuleRecord | null;
  hotel: Hotel;
  numNights: number;
  hideRooms: boolean;
  showDvraBenefitsBlock: boolean;
  showFees: boolean;
  goToRooms: () => void;
}

export function HotelOverview({
  hotel,
  velloraModule,
  numNights,
  hideRooms,
  showDvraBenefitsBlock,
  showFees,
  goToRooms,
}: Props) {
  const { name, address, geolocation, amenities = [], rooms = [], additionalInformation = [] } = hotel;
  const street = formatHotelAddress(address);
  const times = [
    { label: 'Check-in from', time: formatClockTime(hotel.checkInTime) },
    { label: 'Check-out by', time: formatClockTime(hotel.checkOutTime) },
  ].filter(({ time }) => time);
  return (
    <Box gap="between-3xl">
      {showDvraBenefitsBlock && (
        <DVRABenefitsBlock
          type="drillin"
          hotelName={name}
          dvraBenefits={hotel.dvraBenefits}
          showVirtuosoLogo
          onPressUpgrade={hideRooms ? undefined : goToRooms}
        />
      )}
      <VelloraModule velloraModule={velloraModule} />
      {!hideRooms && rooms.length > 0 && (
        <Box gap="between-md">
          <SectionHeading title="Rooms" onSeeAll={goToRooms} />
          <HorizontalScroller style={styles.rooms} contentContainerStyle={styles.roomCards}>
            {rooms.map((room) => (
              <CompactRoomCard
                key={room.rates[0]?.id ?? room.name}
                room={room}
                numNights={numNights}
                showFees={showFees}
                onPress={goToRooms}
              />
            ))}
          </HorizontalScroller>
        </Box>
      )}
      {hotel.description && (
        <Box gap="between-sm">
          <SectionHeading title="About" />
          <HyperlinkedText text={hotel.description} />
        </Box>
      )}
      {amenities.length > 0 && <Amenities codes={amenities} />}
      {geolocation && (
        <Box gap="between-md">
          <SectionHeading title="Location" />
          <LocationMiniMap
            coordinate={geolocation}
            address={street}
            icon="hotel-bed-fill"
            onPress={() => openMapsWithLocation(geolocation.latitude, geolocation.longitude, name)}
          />
        </Box>
      )}
      {times.length + additionalInformation.length > 0 && (
        <Box gap="between-sm">
          <SectionHeading title="Good to know" />
          <View>
            {times.map(({ label, time }) => (
              <InfoItem key={label}>
                <Body.Sm>{label}</Body.Sm>
                <Strong.Xxs>{time}</Strong.Xxs>
              </InfoItem>
            ))}
            {additionalInformation.map(({ title, description }, index) => (
              <InfoItem key={title} showBottomBorder={index < additionalInformation.length - 1}>
                <Box gap="between-3xs" flex={1} py="padding-lg">
                  <Strong.Xxs>{title}</Strong.Xxs>
                  <HyperlinkedText text={description} />
                </Box>
              </InfoItem>
            ))}
          </View>
        </Box>
      )}
    </Box>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
  info: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    minHeight: 52,
  },
  shrink: { flexShrink: 1 },
  rooms: { marginHorizontal: -MARGIN },
  roomCards: { gap: 12, paddingHorizontal: MARGIN, paddingBottom: 4 },
});
