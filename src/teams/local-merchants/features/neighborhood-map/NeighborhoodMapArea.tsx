import { useGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import { getMerchantPosition } from '@core/features/merchants/rules';
import { useNearbyMerchants } from '@core/features/merchants/use-nearby-merchants';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { RADIUS } from '@kit/tokens/sizes';
import { StillMap } from '@platform/map/StillMap';
import { StyleSheet, View } from 'react-native';
import { lookOf } from './category-looks';
import { DotMarker, HomeMarker } from './markers';

/** A preview of the places around the member's home, which opens Nearby. Nothing without a home or any places. */
export default function NeighborhoodMapArea() {
  const { navigateTo } = useZelkNavigation();
  const { type } = useZelkTheme();
  const { latitude, longitude, neighborhood } = useGetDefaultHomeLocationQuery().data ?? {};
  const home = latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  const { entities } = useNearbyMerchants({ center: home && { lat: home.latitude, lng: home.longitude }, limit: 30 });
  if (!home || entities.length === 0) return null;

  const openNearby = () => navigateTo('HomeTabs', { screen: HomeTabNames.NeighborhoodHome });
  return (
    <Box gap="between-sm">
      <SectionHeading title={`Earn around ${neighborhood ?? 'your home'}`} />
      <PressTarget role="button" aria-label="Explore places near your home" onPress={openNearby} style={styles.frame}>
        <View aria-hidden>
          <StillMap label="Places near your home" colorScheme={type} height={180} target={{ center: home, zoom: 14.6 }}>
            {entities.map((merchant) => {
              const point = getMerchantPosition(merchant);
              return (
                point && (
                  <DotMarker key={merchant.id} point={point} context={lookOf(merchant.entityData.category).context} />
                )
              );
            })}
            <HomeMarker point={home} />
          </StillMap>
        </View>
      </PressTarget>
    </Box>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden', borderRadius: RADIUS['radius-lg'] } });
