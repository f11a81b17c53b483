import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Heading, Label } from '@kit/typography/families';
import type { IncludedServices } from '@travel/flights/included-services';
import { getFlightDate } from '@travel/flights/slice-texts';
import { type FormattedSlice, formatSliceData } from '@travel/flights/slices';
import type { PassengerOptions, PassengerOptionsMap, Slice } from '@travel/flights/types';
import { getPassengerUIMap } from '@travel/travelers/passenger-texts';
import { Fragment, type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlightNgsIncludedServices, SliceTimeline } from '../../../parts/flight-details';
import { useDirectBookQuery } from '../../flight-search/content';

interface Passenger {
  id: string;
  type: string;
}

interface OptionsProps {
  segmentId: string;
  additionalOptionsMap?: PassengerOptionsMap | null;
}

const OPTION_ORDER: (keyof PassengerOptions)[] = ['seat', 'includedBaggage', 'additionalBaggage'];

const Container = ({ children }: { children: ReactNode }) => {
  const styles = useThemedStyles(themedStyles);
  return <View style={styles.options}>{children}</View>;
};

const InfoRow = ({ label, value }: { label: string; value: string }) => (
  <View style={layout.infoRow}>
    <Secondary.Xs>{label}</Secondary.Xs>
    <Strong.Xxs>{value}</Strong.Xxs>
  </View>
);

const Divider = () => {
  const styles = useThemedStyles(themedStyles);
  return <View style={styles.divider} />;
};

/** A passenger's seat and bags on one flight. */
export function FlightPassengerAdditionalOptions({
  segmentId,
  passenger,
  additionalOptionsMap,
}: OptionsProps & { passenger: Passenger }) {
  const options = additionalOptionsMap?.[passenger.id]?.[segmentId];
  const rows = OPTION_ORDER.flatMap((key) => options?.[key] ?? []);
  if (rows.length === 0) return null;
  return (
    <Container>
      {rows.map((row, index) => (
        <Fragment key={row.label}>
          {index > 0 && <Divider />}
          <InfoRow {...row} />
        </Fragment>
      ))}
    </Container>
  );
}

const PassengerBlock = ({ label, ...options }: OptionsProps & { passenger: Passenger; label?: string }) => (
  <Box gap="between-2xs">
    <Label.Sm>{label}</Label.Sm>
    <FlightPassengerAdditionalOptions {...options} />
  </Box>
);

/** Who flies on a segment, with which seat and bags. */
export function FlightPassengers({ passengers, ...options }: OptionsProps & { passengers: Passenger[] }) {
  if (passengers.length === 0) return null;
  const labels = getPassengerUIMap(passengers);
  return (
    <Box gap="between-md">
      <Secondary.Xs>Passengers</Secondary.Xs>
      {passengers.map((passenger) => (
        <PassengerBlock
          key={passenger.id}
          passenger={passenger}
          label={labels[passenger.id]?.passengerTypeNumLabel}
          {...options}
        />
      ))}
    </Box>
  );
}

interface ExtrasProps {
  label: string;
  subtitle?: string;
  icon: IconToken;
}

export const FlightExtrasCard = ({ label, subtitle, icon }: ExtrasProps) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    bg="element/background/container"
    radius="radius-xl"
    p="padding-4xl"
  >
    <Icon token={icon} size="content-md" color={SECONDARY_COLOR} />
    <Box flex={1} gap="between-2xs">
      <Strong.Xs>{label}</Strong.Xs>
      {subtitle ? <Secondary.Sm>{subtitle}</Secondary.Sm> : null}
    </Box>
  </Box>
);

export interface CreditTileData {
  creditAmountText: string;
  airlineName?: string;
  expiresText?: string;
}

export const AirlineCreditCard = ({ creditTileData }: { creditTileData: CreditTileData }) => (
  <FlightExtrasCard
    label={creditTileData.creditAmountText}
    subtitle={[creditTileData.airlineName, creditTileData.expiresText].filter(Boolean).join(' • ')}
    icon="card-dollar-fill"
  />
);

/** Says what it means that the flight is booked with the airline itself. */
export function DirectBookingBlock({ airlineName }: { airlineName: string }) {
  const { titleText, descriptionText, icon } = useDirectBookQuery(airlineName);
  if (!titleText || !descriptionText) return null;
  return <FlightExtrasCard label={titleText} subtitle={descriptionText} icon={icon ?? 'info-regular'} />;
}

interface DetailsProps {
  slices: Slice[];
  passengers: Passenger[];
  additionalOptionsMap?: PassengerOptionsMap | null;
  /** Of each slice, in order. */
  includedServices: (IncludedServices | undefined)[];
  /** Extras cards under the itinerary. */
  children?: ReactNode;
}

interface SliceDetailsProps extends Pick<DetailsProps, 'passengers' | 'additionalOptionsMap'> {
  slice: FormattedSlice;
  includedServices?: IncludedServices;
}

function SliceDetails({ slice, passengers, additionalOptionsMap, includedServices }: SliceDetailsProps) {
  const hasOptions = (segmentId: string) =>
    Object.values(additionalOptionsMap ?? {}).some((bySegment) => Object.keys(bySegment?.[segmentId] ?? {}).length > 0);
  return (
    <Box gap="between-md">
      <Heading.Xs>
        {slice.origin.cityName} to {slice.destination.cityName}
      </Heading.Xs>
      <Secondary.Sm>{getFlightDate({ slice, format: 'dddd, MMMM D' })}</Secondary.Sm>
      <SliceTimeline
        slice={slice}
        renderExtras={(segmentId) =>
          hasOptions(segmentId) && <FlightPassengers {...{ segmentId, passengers, additionalOptionsMap }} />
        }
      />
      <FlightNgsIncludedServices includedServices={includedServices} />
    </Box>
  );
}

/** Every flight of a trip, with who sits where and what the fare includes. */
export function FlightDetailsSheet({
  ref,
  slices,
  passengers,
  additionalOptionsMap,
  includedServices,
  children,
}: DetailsProps & { ref: Ref<SheetHandle> }) {
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => sheet.current as SheetHandle);
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="Flight details"
      head={<SheetCloseToolBar title="Flight details" onClose={() => sheet.current?.close()} />}
    >
      <Box gap="between-3xl">
        {slices.map((slice, index) => (
          <SliceDetails
            key={slice.id ?? index}
            slice={formatSliceData(slice)}
            includedServices={includedServices[index]}
            {...{ passengers, additionalOptionsMap }}
          />
        ))}
        {children}
      </Box>
    </SheetPartial>
  );
}

const layout = StyleSheet.create({
  infoRow: { gap: 4, paddingVertical: 16 },
});

const themedStyles = createThemedStyleSheet({
  options: {
    paddingHorizontal: 16,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    backgroundColor: 'theme:element/background/container-low',
  },
  divider: { height: 1, backgroundColor: 'theme:element/foreground/contour/divider' },
});
