import { ZelkMapMarkerPinBackground } from '@app/teams/local-merchants/features/neighborhood-map/markers';
import type { Point } from '@core/features/location/distance';
import { useUserNeighborhood } from '@core/features/location/use-user-neighborhood';
import { getMerchantPosition } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { contextPalettes } from '@kit/tokens/context-palettes';
import { MapMarker } from '@platform/map';
import { StillMap } from '@platform/map/StillMap';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { parkingLog, ViewEventName } from '../events';
import { MetropolisLogo } from './MetropolisLogo';

const MAP_HEIGHT = 144;
/** The badge and the logo cover the map's top. */
const COVERED = { top: 44 };
const CARD_PADDING = 24;

const ParkingMarker = memo(function ParkingMarker({ merchant }: { merchant: MerchantEntity }) {
  const point = getMerchantPosition(merchant);
  if (!point) return null;
  return (
    <MapMarker point={point}>
      <ZelkMapMarkerPinBackground backgroundColor={contextPalettes.neighborhood.muted} size={28}>
        <Icon token="parking-fill" size="content-2xs-h" color="visual/fixed/neutral/neutral-fixed-white" />
      </ZelkMapMarkerPinBackground>
    </MapMarker>
  );
});

interface MapProps {
  center: Point;
  merchants: readonly MerchantEntity[];
}

function MerchantMapPreview({ center, merchants }: MapProps) {
  const { type } = useZelkTheme();
  useEffect(() => void parkingLog('MerchantMapPreview').view(ViewEventName.MerchantMapPreview), []);
  const points = [center, ...merchants.flatMap((merchant) => getMerchantPosition(merchant) ?? [])];
  return (
    <StillMap
      label="Map of parking near you"
      colorScheme={type}
      height={MAP_HEIGHT}
      padding={COVERED}
      target={{ points, margin: 18, maxZoom: 15 }}
    >
      {merchants.map((merchant) => (
        <ParkingMarker key={merchant.id} merchant={merchant} />
      ))}
    </StillMap>
  );
}

interface Props extends Partial<MapProps> {
  /** Whether the member has an account isn't known yet. */
  isWaiting: boolean;
  /** Absent when the member has an account. */
  onRegister?: () => void;
  onViewLocations: () => void;
}

/** What parking with the program is, over a map of what is near. */
export function ParkingHero({ center, merchants = [], isWaiting, onRegister, onViewLocations }: Props) {
  const { neighborhood } = useUserNeighborhood();
  useEffect(() => void parkingLog('ParkingHero').view(ViewEventName.ParkingHero), []);
  return (
    <Card shadowMode="xSmallBottom" testID="parking-hero">
      <View style={styles.map}>
        {center && <MerchantMapPreview center={center} merchants={merchants} />}
        <View pointerEvents="none" style={styles.marks}>
          <View style={styles.badge}>
            {neighborhood ? <Badge content={neighborhood} size="small" maxFontSizeMultiplier={1.5} /> : null}
          </View>
          <Box bg="element/background/surface" radius="radius-max" px="padding-lg" py="padding-2xs">
            <MetropolisLogo />
          </Box>
        </View>
      </View>
      <Box gap="between-3xs">
        <Strong.Md>Park without a ticket</Strong.Md>
        <Secondary.Md>
          Once your car is registered, cameras read your plate, you drive out, and you earn points.
        </Secondary.Md>
      </Box>
      <ButtonRow>
        {onRegister && <Button content="Register car" behavior="fill" onPress={onRegister} />}
        <Button
          content="View locations"
          color="secondary"
          // The other button may take half of its place.
          isLoading={isWaiting}
          behavior="fill"
          onPress={onViewLocations}
        />
      </ButtonRow>
    </Card>
  );
}

const styles = StyleSheet.create({
  /** Runs to the card's edges. */
  map: { height: MAP_HEIGHT, marginTop: -CARD_PADDING, marginHorizontal: -CARD_PADDING, overflow: 'hidden' },
  marks: {
    position: 'absolute',
    top: 12,
    left: 12,
    right: 12,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: 8,
  },
  badge: { flexShrink: 1 },
});
