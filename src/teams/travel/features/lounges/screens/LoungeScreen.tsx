import { ImageCarouselBase } from '@app/shared/merchant/ImageCarouselBase';
import { getPriorityPassAmenityIcons } from '@core/features/zelk-card/lounges';
import { useMorvaneCheck } from '@core/features/zelk-card/use-card';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FloatingBackButton } from '@kit/controls/navigation-buttons/FloatingBackButton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { Body, Heading } from '@kit/typography/families';
import { skipToken } from '@reduxjs/toolkit/query';
import { getFacilityName } from '@travel/lounges/rules';
import type { Lounge } from '@travel/lounges/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { AmenityContainer, Container, Footer } from '../../../parts/place-layout';
import { useGetAirportLoungesQuery } from '../../travel-search/requests';
import { LoungeCardButton } from '../parts/LoungeAccess';
import { CAROUSEL_IMAGE_HEIGHT } from '../parts/layout';
import { LoungesError, LoungesLoading } from '../parts/list-states';

const Facilities = ({ codes }: { codes: string[] }) => (
  <Box gap="between-md">
    <SectionHeading title="Facilities" />
    <Container compact>
      {getPriorityPassAmenityIcons(codes).map(({ code, icon }) => (
        <AmenityContainer key={code} compact>
          <Icon token={icon as IconToken} size="content-sm" color={SECONDARY_COLOR} />
          <Body.Sm style={styles.facility}>{getFacilityName(code)}</Body.Sm>
        </AmenityContainer>
      ))}
    </Container>
  </Box>
);

const OpeningHours = ({ hours }: { hours: Lounge['openingHours'] }) => (
  <Box gap="between-sm">
    <SectionHeading title="Hours" />
    <Card layout="dense" shadowMode="xSmallBottom">
      <View>
        {hours.map(({ days, hours: times }) => (
          <ValueLine key={days} label={days} value={times} />
        ))}
      </View>
    </Card>
  </Box>
);

function LoungePage({ lounge }: { lounge: Lounge }) {
  const { width } = useWindowDimensions();
  const { isMorvaneCardholder } = useMorvaneCheck();
  const { id, name, terminal, directions, openingHours, guestPolicy, conditions, facilities, images } = lounge;
  const { top } = useZelkSafeInsets();
  const [isBelowPicture, setIsBelowPicture] = useState(false);
  return (
    <Box flex={1} bg="element/background/section">
      <ZelkSystemBars style={images.length > 0 && !isBelowPicture ? 'light' : undefined} />
      <FloatingBackButton />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setIsBelowPicture(nativeEvent.contentOffset.y > CAROUSEL_IMAGE_HEIGHT - top)}
        contentContainerStyle={styles.scroll}
      >
        <ImageCarouselBase
          id={`lounge-${id ?? name}`}
          images={images}
          height={CAROUSEL_IMAGE_HEIGHT}
          fixedWidth={width}
          lightboxEnabled
        />
        <View style={styles.column}>
          <View style={styles.title}>
            <Heading.Lg>{name}</Heading.Lg>
            {terminal && <Secondary.Md>{terminal}</Secondary.Md>}
          </View>
          {openingHours.length > 0 && <OpeningHours hours={openingHours} />}
          {(directions || guestPolicy || conditions) && (
            <RowGroup title="Good to know">
              {directions && <ItemRow icon="map-pin-regular" title="Getting there" note={directions} />}
              {guestPolicy && <ItemRow icon="users-regular" title="Guests" note={guestPolicy} />}
              {conditions && <ItemRow icon="clock-regular" title="Your visit" note={conditions} />}
            </RowGroup>
          )}
          {facilities.length > 0 && <Facilities codes={facilities} />}
        </View>
      </ScrollView>
      {isMorvaneCardholder && (
        <Footer>
          <View style={styles.button}>
            <LoungeCardButton />
          </View>
        </Footer>
      )}
    </Box>
  );
}

const idOf = (lounge: Lounge | string) => (typeof lounge === 'string' ? lounge : lounge.id);

/** A link to another lounge opens it in the place of this one. */
export default function LoungeScreen(screen: ScreenProps<'Lounge'>) {
  return <FoundLounge key={idOf(screen.route.params.lounge)} {...screen} />;
}

function FoundLounge({ route }: ScreenProps<'Lounge'>) {
  const { navigation } = useZelkNavigation();
  const [given] = useState(route.params.lounge);
  const loungeId = idOf(given);
  const { currentData, error, isError, isFetching, refetch } = useGetAirportLoungesQuery(
    typeof given === 'string' ? { loungeId: given } : skipToken,
  );

  // The address has room for the id only, with which a reload finds the lounge again.
  const keepInAddress = useEffectEvent(() => loungeId && navigation.setParams({ lounge: loungeId }));
  useEffect(() => {
    keepInAddress();
  }, []);

  const lounge = typeof given === 'string' ? currentData?.lounges[0] : given;
  if (lounge) return <LoungePage lounge={lounge} />;
  if (currentData || isNotFound(error)) {
    return (
      <Page title="Lounge">
        <EmptyState
          icon="armchair-regular"
          title="We couldn’t find this lounge"
          text="It may have closed."
          action={{ label: 'Find another lounge', onPress: () => navigation.replace('PriorityPass') }}
        />
      </Page>
    );
  }
  return (
    <Page title="Lounge">
      {isError && !isFetching ? <LoungesError onRetry={() => void refetch()} /> : <LoungesLoading />}
    </Page>
  );
}

const styles = StyleSheet.create({
  scroll: { paddingBottom: 40 },
  column: { gap: 24, width: '100%', maxWidth: 600, alignSelf: 'center', paddingTop: 20, paddingHorizontal: 20 },
  title: { gap: 2 },
  facility: { flexShrink: 1 },
  button: { flex: 1, maxWidth: 600 },
});
