/*
 * Lets a party choose seats and checked bags for a flight offer, in two sheets opened from rows.
 * Seats and bags share one list of services, and each choice hands on a complete new list rather
 * than a difference. Changes collect in a draft that belongs to one sheet, while the rows show
 * only what the order holds. "Done" passes the list of its sheet to onPayloadReady and drops the
 * draft, after which the parent is expected to supply the new services.
 */
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Heading, Label } from '@kit/typography/families';
import { formatAmount } from '@travel/amounts';
import type { SeatMap, SeatMapElement, SeatService } from '@travel/flights/seat-maps';
import type { FlightOffer, FlightService } from '@travel/flights/types';
import { getPassengerUIMap } from '@travel/travelers/passenger-texts';
import { useState } from 'react';
import { View } from 'react-native';
import { getSeats } from '../rules';
import type { AncillariesProps } from './types';

/**
 * Narrows the contract to the source that carries a loaded offer and its seat maps, as the other
 * sources have only a client key.
 */
type Props = AncillariesProps<{ offer: FlightOffer; seatMaps: SeatMap[]; areSeatsLoading?: boolean }>;
type Traveler = Props['passengers'][number];

/** "Child 1", as the checkout lists them, until the name is typed. */
const getName = ({ id, given_name, family_name }: Traveler, passengers: Traveler[]) =>
  [given_name, family_name].filter(Boolean).join(' ') || getPassengerUIMap(passengers)[id]?.passengerTypeNumLabel;

/**
 * A seat is sold as a separate service for each passenger, so the same seat has a different
 * service id for each of them. No match means that this passenger can't have it.
 */
const findService = ({ availableServices }: SeatMapElement, passengerId: string) =>
  availableServices?.find((service) => service.passengerId === passengerId);

/**
 * A missing service or amount becomes NaN, which is not above 0, so it reads "free" just as "0.00"
 * does.
 */
const getPriceText = (service?: SeatService) =>
  Number(service?.totalAmount) > 0 ? formatAmount(service?.totalAmount) : 'free';

/** The seat that a passenger has chosen on one flight. */
const findChosenSeat = (map: SeatMap, services: FlightService[], passengerId: string) =>
  getSeats(map).find((seat) => {
    // The order stores service ids and not seats, so the seat is found by going back from its
    // service for this passenger. A seat without such a service must not match.
    const service = findService(seat, passengerId);
    return service !== undefined && services.some(({ id }) => id === service.id);
  });

interface SeatProps {
  seat: SeatMapElement;
  passengerId: string;
  isChosen: boolean;
  /** Of another traveler in the party. */
  isOthers: boolean;
  onPress: () => void;
}

/**
 * A seat can be pressed if this passenger has a service for it and nobody else in the party has
 * chosen it. The passenger's own seat stays enabled, so that a second press can give it up. In the
 * style list the later entries win, which puts the chosen colors last.
 */
function Seat({ seat, passengerId, isChosen, isOthers, onPress }: SeatProps) {
  const styles = useThemedStyles(themedStyles);
  const service = findService(seat, passengerId);
  const isFree = service !== undefined && !isOthers;
  return (
    <PressTarget
      role="radio"
      aria-checked={isChosen}
      aria-label={`Seat ${seat.designator}, ${isFree ? getPriceText(service) : 'taken'}`}
      isDisabled={!isFree}
      onPress={onPress}
      style={styles.seatTarget}
    >
      <View style={[styles.seat, !isFree && styles.taken, isChosen && styles.chosen]}>
        <Label.Xs color={isChosen ? 'action/foreground/content/on-context' : undefined}>
          {isFree ? seat.designator?.replace(/\d+/, '') : ''}
        </Label.Xs>
      </View>
    </PressTarget>
  );
}

interface ChoiceProps extends Props {
  /**
   * Takes the whole list, with the services that the choice didn't touch, because it replaces the
   * earlier one.
   */
  change: (services: FlightService[]) => void;
}

/**
 * Shows the map of one flight for one traveler at a time; the chips switch either of them without
 * touching the services.
 */
function SeatChoice({ offer, seatMaps, passengers, services, change }: ChoiceProps) {
  const styles = useThemedStyles(themedStyles);
  // Infants without a seat get no chip and can't be given a seat.
  const seated = passengers.filter(({ type }) => type !== 'infant_without_seat');
  const segments = offer.slices.flatMap((slice) => slice.segments);
  // Not every airline of a connection sells its seats.
  const mapped = segments.filter(({ id }) => seatMaps.some((candidate) => candidate.segmentId === id));
  const [segmentId, setSegmentId] = useState(seatMaps[0]?.segmentId);
  // Without a seated traveler no passenger matches, and the seats then have no service to offer.
  const [passengerId, setPassengerId] = useState(seated[0]?.id ?? '');
  const map = seatMaps.find((candidate) => candidate.segmentId === segmentId);
  // Has to stay below the hooks, as React needs them to run in the same order on every render.
  if (!map) return null;

  // Swaps the seat on this flight and keeps everything else. With s1 for 12A and a bag b1 in the
  // list, choosing 14C with s2 drops s1 and gives b1, s2. Pressing 12A again finds its own id and
  // leaves only b1. Seats on other flights stay, since the current seat is looked up in this map
  // alone.
  function choose(seat: SeatMapElement) {
    const service = findService(seat, passengerId);
    if (!map || !service) return;
    const current = findChosenSeat(map, services, passengerId);
    const currentId = current && findService(current, passengerId)?.id;
    const others = services.filter(({ id }) => id !== currentId);
    change(currentId === service.id ? others : [...others, { id: service.id, quantity: 1 }]);
  }

  // Seats are compared by reference further down, so getSeats has to return the same objects that
  // the cabins hold.
  const mine = findChosenSeat(map, services, passengerId);
  return (
    <Box gap="between-lg">
      {segments.length > 1 && (
        <ChipGroup layout="row">
          {mapped.map(({ id, origin, destination }) => (
            <ChipSelect
              key={id}
              content={`${origin.iataCode} – ${destination.iataCode}`}
              isSelected={id === segmentId}
              onPress={() => setSegmentId(id)}
            />
          ))}
        </ChipGroup>
      )}
      {seated.length > 1 && (
        <ChipGroup layout="row">
          {seated.map((traveler) => {
            // Looked up for each traveler on the flight shown, so the seat in the chip changes
            // with the flight.
            const seat = findChosenSeat(map, services, traveler.id)?.designator;
            return (
              <ChipSelect
                key={traveler.id}
                content={[getName(traveler, passengers), seat].filter(Boolean).join(' • ')}
                isSelected={traveler.id === passengerId}
                onPress={() => setPassengerId(traveler.id)}
              />
            );
          })}
        </ChipGroup>
      )}
      <Secondary.Sm style={styles.centered} aria-live="polite">
        {mine
          ? `Seat ${mine.designator} • ${getPriceText(findService(mine, passengerId))}`
          : 'Choose a seat, or let the airline assign one'}
      </Secondary.Sm>
      <View role="radiogroup" aria-label="Seats" style={styles.map}>
        {map.cabins.flatMap(({ rows }) =>
          rows.map(({ sections }) => {
            // The row number comes from the first seat of the row: "12A" gives "12", while the
            // seat itself strips the digits and shows "A". It is printed before each section but
            // the first, that is, in the aisles.
            const number = sections[0]?.elements[0]?.designator?.replace(/\D/g, '');
            return (
              <View key={number} style={styles.row}>
                {sections.map(({ elements }, index) => (
                  <View key={elements[0]?.designator} style={styles.section}>
                    {index > 0 && (
                      <Secondary.Xs tabular maxFontSizeMultiplier={1.3} style={styles.number}>
                        {number}
                      </Secondary.Xs>
                    )}
                    {elements.map((seat) => (
                      <Seat
                        key={seat.designator}
                        seat={seat}
                        passengerId={passengerId}
                        isChosen={seat === mine}
                        isOthers={seated.some(
                          ({ id }) => id !== passengerId && findChosenSeat(map, services, id) === seat,
                        )}
                        onPress={() => choose(seat)}
                      />
                    ))}
                  </View>
                ))}
              </View>
            );
          }),
        )}
      </View>
    </Box>
  );
}

/**
 * Shows one row for each baggage service. A service belongs to one passenger, so a traveler with
 * two kinds of bags has two rows.
 */
function BagChoice({ offer, passengers, services, change }: ChoiceProps) {
  const bags = offer.availableServices?.filter(({ type }) => type === 'baggage') ?? [];
  return (
    <Rows>
      {bags.map(({ id, passengerId, maximumQuantity, totalAmount }) => {
        const traveler = passengers.find((passenger) => passenger.id === passengerId);
        const quantity = services.find((service) => service.id === id)?.quantity ?? 0;
        // Takes the new total and not a step. Going from 1 to 2 replaces the entry with quantity
        // 2, and going from 1 to 0 removes it, so that no entry with quantity 0 reaches the order.
        const set = (next: number) => {
          const others = services.filter((service) => service.id !== id);
          change(next > 0 ? [...others, { id, quantity: next }] : others);
        };
        // Covers both a service whose passenger isn't in the party and a traveler without a name
        // or label.
        const title = (traveler && getName(traveler, passengers)) ?? 'Traveler';
        return (
          <ItemRow
            key={id}
            title={title}
            note={`${formatAmount(totalAmount)} a bag`}
            trailing={
              <Stepper
                label={title}
                size="small"
                value={quantity}
                min={0}
                max={maximumQuantity}
                onIncrement={() => set(quantity + 1)}
                onDecrement={() => set(quantity - 1)}
              />
            }
          />
        );
      })}
    </Rows>
  );
}

/** Stands in for the partner's component, which picks seats and bags for a party. Only "Done" adds them to the order. */
export function FlightAncillaries(props: Props) {
  const { offer, seatMaps, areSeatsLoading, passengers, services, onPayloadReady } = props;
  const seatSheet = useZelkSheet();
  const bagSheet = useZelkSheet();
  /** Seats for a whole party take a while, so a sheet that was closed without "Done" goes on with them. */
  const [draft, setDraft] = useState<{ sheet: SheetController; services: FlightService[] }>();

  // A draft counts only for the sheet it was made in; the other sheet starts from the order. There
  // is one draft for both, so a change in the other sheet replaces it.
  const chosenIn = (sheet: SheetController) => (draft?.sheet === sheet ? draft.services : services);
  const changeIn = (sheet: SheetController) => (changed: FlightService[]) => setDraft({ sheet, services: changed });

  // The draft is dropped if the order already holds something of the kind this sheet sells. A
  // service id outside bagIds counts as a seat: with only a seat in the order, opening the seat
  // sheet clears the draft and opening the bag sheet keeps it.
  function open(sheet: SheetController) {
    // What is in the order already shows as it is there.
    if (services.some(({ id }) => bagIds.has(id) === (sheet === bagSheet))) setDraft(undefined);
    sheet.open();
  }
  // Without a draft of this sheet the order's own services are sent again, so "Done" without a
  // change loses nothing. The list is read before the draft is cleared.
  function apply(sheet: SheetController) {
    onPayloadReady({ selected_offers: [offer.id], services: chosenIn(sheet) });
    setDraft(undefined);
    sheet.close();
  }

  // Goes flight by flight and then by passenger. Those without a seat add an empty list, which
  // flatMap drops, so the note has no gaps.
  const seats = seatMaps.flatMap((map) =>
    passengers.flatMap(({ id }) => findChosenSeat(map, services, id)?.designator ?? []),
  );
  const bagIds = new Set(offer.availableServices?.map(({ id }) => id));
  // Counts bags and not entries: quantities 2 and 1 beside a seat make 3, as the seat's id isn't
  // in bagIds.
  const bags = services.reduce((sum, { id, quantity }) => sum + (bagIds.has(id) ? quantity : 0), 0);
  return (
    <>
      <RowGroup title="Seats and bags">
        {areSeatsLoading && <LoadingRows count={1} />}
        {seatMaps.length > 0 && (
          <LinkRow
            icon="armchair-regular"
            title="Seats"
            note={seats.join(', ') || 'Choose where you sit'}
            onPress={() => open(seatSheet)}
          />
        )}
        {bagIds.size > 0 && (
          <LinkRow
            icon="suitcase-rolling-regular"
            title="Checked bags"
            note={
              bags > 0
                ? `${pluralizeUnit({ count: bags, singularUnitName: 'bag', showCount: true })} added`
                : 'Add bags'
            }
            onPress={() => open(bagSheet)}
          />
        )}
      </RowGroup>
      <SheetPartial
        ref={seatSheet.ref}
        accessibilityLabel="Choose seats"
        actionRails={<Done onPress={() => apply(seatSheet)} />}
      >
        <Box gap="between-lg">
          <Heading.Md>Choose seats</Heading.Md>
          <SeatChoice {...props} services={chosenIn(seatSheet)} change={changeIn(seatSheet)} />
        </Box>
      </SheetPartial>
      <SheetPartial
        ref={bagSheet.ref}
        accessibilityLabel="Add bags"
        actionRails={<Done onPress={() => apply(bagSheet)} />}
      >
        <Box gap="between-lg">
          <Heading.Md>Add checked bags</Heading.Md>
          <BagChoice {...props} services={chosenIn(bagSheet)} change={changeIn(bagSheet)} />
        </Box>
      </SheetPartial>
    </>
  );
}

/**
 * Shared by both sheets; what gets applied depends on the handler that each one passes.
 */
const Done = ({ onPress }: { onPress: () => void }) => (
  <Box px="padding-4xl" py="padding-xl">
    <Button content="Done" size="large" behavior="fill" onPress={onPress} />
  </Box>
);

/**
 * The 44-point target leaves 4 points on each side of the 36-point seat, which spaces the seats
 * without a gap between the targets. The fixed width of the number keeps the aisles aligned
 * between rows 9 and 10.
 */
const themedStyles = createThemedStyleSheet({
  centered: { textAlign: 'center' },
  map: { alignItems: 'center' },
  row: { flexDirection: 'row' },
  section: { flexDirection: 'row', alignItems: 'center' },
  number: { width: 22, textAlign: 'center' },
  seatTarget: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  seat: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: 'theme:element/foreground/contour/outline',
  },
  taken: { borderWidth: 0, backgroundColor: 'theme:element/background/container' },
  chosen: {
    borderColor: 'theme:action/background/context',
    backgroundColor: 'theme:action/background/context',
  },
});
