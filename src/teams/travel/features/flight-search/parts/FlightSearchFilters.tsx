/*
 * Draws the row of filter buttons for the flight results and one shared sheet that edits the sort,
 * the stops or the airlines. Pressing one of those three buttons copies the applied filters into a
 * draft, picks what the sheet shows and opens it; choices in the sheet touch the draft alone.
 * Apply and Reset hand a complete filter object to the search context and to analytics, then close
 * the sheet after the next paint. The last button, for award seats or basic fares depending on the
 * prices shown, skips the draft and commits at once.
 */
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { SheetHandle } from '@kit/sheets/core/types';
import { afterNextPaint } from '@platform/frames';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { FlightFilterType } from '@travel/flights/enums';
import type { FlightOwner } from '@travel/flights/types';
import { type ReactNode, useRef, useState } from 'react';
import {
  FilterBar,
  FilterButton,
  FilterCheckboxItem,
  FilterRadioItem,
  TravelFilterSheet,
} from '../../travel-search/parts/filters';
import { useFlightSearchContext } from '../FlightSearchProvider';
import {
  AWARD_PRICING_DEFAULT_FILTERS,
  areArraysEqual,
  FLIGHT_DEFAULT_FILTERS,
  FLIGHT_SORT_OPTIONS,
  FLIGHT_STOP_OPTIONS,
  type FlightFilters,
  FlightStopsOptions,
} from '../rules';

interface AirlineFilterProps {
  selectedAirlines: FlightOwner[];
  availableAirlines: FlightOwner[];
  /**
   * Gets the complete new selection, not the airline that was pressed, so the caller can store it
   * as it is.
   */
  onChange: (airlines: FlightOwner[]) => void;
}

export const AirlineFilter = ({ selectedAirlines, availableAirlines, onChange }: AirlineFilterProps) =>
  availableAirlines.map((airline) => {
    // Matched by id, so an airline object from a newer response still counts as selected. With A
    // and B selected, A leaves [B], which is shorter, so A is checked and a press passes [B]. C
    // removes nothing, so it is unchecked and a press passes [A, B, C].
    const others = selectedAirlines.filter(({ id }) => id !== airline.id);
    const isChecked = others.length < selectedAirlines.length;
    return (
      <FilterCheckboxItem
        key={airline.iataCode}
        label={airline.name}
        isChecked={isChecked}
        onPress={() => onChange(isChecked ? others : [...selectedAirlines, airline])}
      />
    );
  });

const TITLES = {
  [FlightFilterType.SORT]: 'Sort by',
  [FlightFilterType.STOPS]: 'Stops',
  [FlightFilterType.AIRLINE]: 'Airlines',
};

/**
 * Each entry puts one field back and keeps the others, returning a new object. The Record type
 * covers the whole enum, so a new filter type won't compile until it has a reset here.
 */
const RESETS: Record<FlightFilterType, (filters: FlightFilters) => FlightFilters> = {
  [FlightFilterType.SORT]: (filters) => ({ ...filters, selectedSort: FLIGHT_DEFAULT_FILTERS.selectedSort }),
  [FlightFilterType.STOPS]: (filters) => ({ ...filters, stopsFilter: FLIGHT_DEFAULT_FILTERS.stopsFilter }),
  // The defaults may hold no airline list; the reset then stores an empty one, meaning that no
  // airline is chosen.
  [FlightFilterType.AIRLINE]: (filters) => ({ ...filters, airlines: FLIGHT_DEFAULT_FILTERS.airlines ?? [] }),
};

function getAirlinesLabel(airlines: FlightOwner[]): string {
  const [first] = airlines;
  // An empty list has no first airline and gets the plain title. One airline shows its name, three
  // show "3 airlines".
  if (!first) return 'Airlines';
  return airlines.length === 1 ? first.name : `${airlines.length} airlines`;
}

/** The filter bar of the results, and the sheet of the filter that is open. A sheet changes nothing until it applies. */
export function FlightSearchFilters({ leading }: { leading?: ReactNode }) {
  const { filterState, setFilters, showAwardPrice, airlines: soldAirlines } = useFlightSearchContext();
  const { filters } = filterState;
  const sheet = useRef<SheetHandle>(null);
  // SORT is just a starting value: edit sets the type before it opens the sheet.
  const [open, setOpen] = useState<FlightFilterType>(FlightFilterType.SORT);
  const [draft, setDraft] = useState(filters);
  const { selectedSort, stopsFilter = FlightStopsOptions.ANY, airlines = [], showBasicFares = true } = filters;
  // New prices may come without a chosen airline, which members still have to be able to uncheck.
  const availableAirlines = [
    ...soldAirlines,
    ...airlines.filter(({ id }) => !soldAirlines.some((airline) => airline.id === id)),
  ];
  // Also runs after a paint, when the sheet may be gone already; the optional call then does
  // nothing.
  const close = () => sheet.current?.close();

  // Tracks the filters it was given, because `filters` of this render still holds the old values
  // after setFilters.
  function commit(changed: FlightFilters) {
    setFilters(changed);
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.CHANGED_SEARCH_FILTER,
      objectType: 'BUTTON',
      metadata: {
        screen: TravelTrackingScreens.FLIGHT_SEARCH,
        selectedSort: changed.selectedSort,
        selectedStops: changed.stopsFilter,
        airlines: (changed.airlines ?? []).map(({ iataCode }) => iataCode),
        showBasicFares: changed.showBasicFares,
        showAwardAvailability: changed.showAwardAvailability,
      },
    });
  }

  function edit(type: FlightFilterType) {
    // Starting from the applied filters drops choices that were left in a closed sheet. Without
    // it, applying one sheet would also apply what was abandoned in another.
    setDraft(filters);
    setOpen(type);
    sheet.current?.open();
  }

  // Shared by Apply and Reset, so a reset takes effect without a press on Apply. A draft without
  // changes is committed and tracked as well.
  function closeWith(changed: FlightFilters) {
    commit(changed);
    // The list is drawn first: in one frame with the closing sheet it would come later.
    afterNextPaint(close);
  }

  function toggleAwardAvailability() {
    // Switching on also sets showBasicFares to true. Switching off spreads `false`, which adds no
    // field, so basic fares stay as they are.
    const showAwardAvailability = !filters.showAwardAvailability;
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.AWARD_AVAILABILITY_FILTER_TOGGLED,
      objectType: 'BUTTON',
      metadata: { screen: TravelTrackingScreens.FLIGHT_SEARCH, enabled: showAwardAvailability },
    });
    // Award seats don't depend on the cash fare, so none may be hidden with a basic one.
    commit({ ...filters, showAwardAvailability, ...(showAwardAvailability && { showBasicFares: true }) });
  }

  // The sort that counts as untouched depends on the kind of price shown; the sort button looks
  // selected when the applied sort differs from it.
  const defaultSort = (showAwardPrice ? AWARD_PRICING_DEFAULT_FILTERS : FLIGHT_DEFAULT_FILTERS).selectedSort;
  // Leaves out "price" while award prices show, and "points" while cash prices do. The button
  // looks its label up in the complete list, so a sort left out here still gets its name there.
  const sortOptions = FLIGHT_SORT_OPTIONS.filter(({ name }) => name !== (showAwardPrice ? 'price' : 'points'));
  return (
    <>
      <FilterBar>
        {leading}
        <FilterButton
          label={FLIGHT_SORT_OPTIONS.find(({ name }) => name === selectedSort)?.label ?? TITLES.SORT}
          isSelected={selectedSort !== defaultSort}
          onPress={() => edit(FlightFilterType.SORT)}
        />
        <FilterButton
          label={
            stopsFilter === FlightStopsOptions.ANY
              ? TITLES.STOPS
              : (FLIGHT_STOP_OPTIONS.find(({ name }) => name === stopsFilter)?.label ?? TITLES.STOPS)
          }
          isSelected={stopsFilter !== FlightStopsOptions.ANY}
          onPress={() => edit(FlightFilterType.STOPS)}
        />
        <FilterButton
          label={getAirlinesLabel(airlines)}
          isSelected={!areArraysEqual(airlines, [])}
          disabled={availableAirlines.length === 0}
          onPress={() => edit(FlightFilterType.AIRLINE)}
        />
        {showAwardPrice ? (
          <FilterButton
            label="Award seats only"
            hideIcon
            isSelected={Boolean(filters.showAwardAvailability)}
            onPress={toggleAwardAvailability}
          />
        ) : (
          <FilterButton
            label="Hide basic fares"
            hideIcon
            isSelected={!showBasicFares}
            onPress={() => commit({ ...filters, showBasicFares: !showBasicFares })}
          />
        )}
      </FilterBar>
      <TravelFilterSheet
        ref={sheet}
        title={TITLES[open]}
        onClose={close}
        onReset={() => closeWith(RESETS[open](draft))}
        onApply={() => closeWith(draft)}
      >
        {open === FlightFilterType.SORT &&
          sortOptions.map(({ name, label }) => (
            <FilterRadioItem
              key={name}
              label={label}
              isSortingOptions
              isSelected={draft.selectedSort === name}
              onPress={() => setDraft({ ...draft, selectedSort: name })}
            />
          ))}
        {open === FlightFilterType.STOPS &&
          FLIGHT_STOP_OPTIONS.map(({ name, label }) => (
            <FilterRadioItem
              key={name}
              label={label}
              isSelected={(draft.stopsFilter ?? FlightStopsOptions.ANY) === name}
              onPress={() => setDraft({ ...draft, stopsFilter: name })}
            />
          ))}
        {open === FlightFilterType.AIRLINE && (
          <AirlineFilter
            selectedAirlines={draft.airlines ?? []}
            availableAirlines={availableAirlines}
            onChange={(chosen) => setDraft({ ...draft, airlines: chosen })}
          />
        )}
      </TravelFilterSheet>
    </>
  );
}
