/*
 * Shows the pickup and destination of a ride as two rows, with a map once there is a destination,
 * and opens one shared sheet to change them. A press records its field and opens the sheet, which
 * gets that field along with the current route. The places live with the caller and new ones leave
 * through `onSelect`; the form itself remembers only the pressed field.
 */
import { MapPreview } from '@app/shared/maps/ride-maps';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import type { RidePlace } from '@core/features/rides/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Section } from '../parts/Section';
import { Stepper } from '../parts/Stepper';
import { LocationSheet, type Route, type RouteField } from '../places/LocationSheet';

interface StopProps {
  label: string;
  place?: RidePlace | null;
  placeholder?: string;
  isLocked?: boolean;
  onPress?: () => void;
}

/**
 * The lock icon follows `isLocked` and the press follows `onPress`, independently of each other,
 * so the caller has to keep the two in step.
 */
const Stop = ({ label, place, placeholder, isLocked = false, onPress }: StopProps) => (
  <PressTarget role={onPress ? 'button' : undefined} onPress={onPress}>
    <View style={styles.stop}>
      <View style={styles.texts}>
        <Body.Xs color="action/foreground/content/secondary">{label}</Body.Xs>
        <Heading.Xxs numberOfLines={1} mask color={place ? undefined : 'action/foreground/content/context'}>
          {place?.mainText ?? placeholder}
        </Heading.Xxs>
      </View>
      <Icon
        token={isLocked ? 'lock-regular' : 'caret-right-regular'}
        size="content-xs"
        color="action/foreground/content/secondary"
      />
    </View>
  </PressTarget>
);

interface Props {
  origin?: RidePlace | null;
  destination?: RidePlace | null;
  pickupTimeMs?: number | null;
  config: CarServiceConfig;
  onSelect: (route: Route) => void;
}

/** Both ends of the ride, with the way between them. */
export function LocationForm({ config, ...route }: Props) {
  // `route` also holds `pickupTimeMs` and `onSelect`, which reach the sheet through the spread
  // below. A prop added to this form would go there too, unless it is taken out like `config`.
  const { origin, destination } = route;
  const sheet = useRef<SheetHandle>(null);
  const { color } = useZelkTheme().newTheme;
  const [pressed, setPressed] = useState<RouteField>();
  // A locked end gets no press handler, and so no button role either. Without `lockedFields`, both
  // ends can be changed.
  const { lockedFields } = config;
  // Returns a handler for each row, so nothing runs until the press.
  const openerFor = (field: RouteField) => () => {
    setPressed(field);
    sheet.current?.open();
  };
  return (
    <Section gap="between-md">
      {destination && <MapPreview origin={origin} destination={destination} />}
      <View style={[styles.box, { borderColor: color['element/foreground/contour/outline-alternate'] }]}>
        <Stepper active>
          <Stop
            label="Pickup"
            place={origin}
            placeholder="Where from?"
            isLocked={lockedFields?.origin}
            onPress={lockedFields?.origin ? undefined : openerFor('origin')}
          />
          <Stop
            label="Destination"
            place={destination}
            placeholder="Where to?"
            isLocked={lockedFields?.destination}
            onPress={lockedFields?.destination ? undefined : openerFor('destination')}
          />
        </Stepper>
      </View>
      <LocationSheet
        ref={sheet}
        {...route}
        config={config}
        firstField={pressed}
        closeSheet={() => sheet.current?.close()}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 12, paddingHorizontal: 14 },
  stop: { flexDirection: 'row', alignItems: 'center', minHeight: 56, gap: 8 },
  texts: { flex: 1 },
});
