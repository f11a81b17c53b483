/*
 * Draws the bar of hotel filters and one sheet whose content depends on the button that was
 * pressed. Pressing a button copies the current filters into a draft, the controls in the sheet
 * edit that draft, and Apply or Reset closes the sheet and hands the result to the parent. The
 * Dovrena button skips the draft and applies directly. All applied changes go through one
 * function, which puts a reversed price range in order and records the event. The single controls
 * hold no filter themselves: they get a value and report a new one.
 */
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import { FieldPair } from '@kit/layout/FieldPair';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getAmenityDescription, getDerizAmenityIcon } from '@travel/hotels/amenities';
import { HotelFilterType } from '@travel/hotels/enums';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  FilterBar,
  FilterButton,
  FilterCheckboxItem,
  FilterRadioItem,
  TravelFilterSheet,
} from '../../travel-search/parts/filters';
import {
  HOTEL_DEFAULT_FILTERS,
  HOTEL_SORT_OPTIONS,
  type HotelFilters,
  type HotelSortOptions,
  hasPriceFilter,
  type PriceRange,
} from '../filters';

/**
 * The shape of a controlled choice: the caller keeps the value and has to pass the changed one
 * back.
 */
interface ChoiceProps<Value> {
  value: Value;
  onChange: (value: Value) => void;
}

export const HotelSortFilter = ({ value, onChange }: ChoiceProps<HotelSortOptions>) => (
  <View role="radiogroup" aria-label="Sort by" style={styles.choices}>
    {HOTEL_SORT_OPTIONS.map(({ name, label }) => (
      <FilterRadioItem
        key={name}
        label={label}
        isSortingOptions
        isSelected={value === name}
        onPress={() => onChange(name)}
      />
    ))}
  </View>
);

/**
 * The order of the rows. Each number is a lower bound, which the bar shows as "4+ stars"; 5 has
 * nothing above it and goes without the plus.
 */
const STARS = [5, 4, 3, 2, 1];

/**
 * Without a value the lowest rating is marked, which the filter bar treats as no rating filter.
 */
export const HotelRatingFilter = ({ value = 1, onChange }: Partial<ChoiceProps<number>>) => (
  <View role="radiogroup" aria-label="Star rating" style={styles.choices}>
    {STARS.map((stars) => (
      <FilterRadioItem key={stars} stars={stars} isSelected={value === stars} onPress={() => onChange?.(stars)} />
    ))}
  </View>
);

interface AmenitiesProps {
  selectedAmenities?: string[];
  availableAmenities: string[];
  onChange: (amenities: string[]) => void;
}

/**
 * Returns the bare list of checkboxes, in the order of the available codes.
 */
export const HotelAmenitiesFilter = ({ selectedAmenities = [], availableAmenities, onChange }: AmenitiesProps) =>
  availableAmenities.map((code) => {
    const isChecked = selectedAmenities.includes(code);
    // A new array in both cases, so the filters that the draft was copied from stay untouched. A
    // new code goes to the end: pressing c with a and b chosen gives a, b, c, and pressing a gives
    // b.
    const changed = isChecked
      ? selectedAmenities.filter((selected) => selected !== code)
      : [...selectedAmenities, code];
    return (
      <FilterCheckboxItem
        key={code}
        label={getAmenityDescription(code)}
        iconName={getDerizAmenityIcon(code)}
        isChecked={isChecked}
        onPress={() => onChange(changed)}
      />
    );
  });

/**
 * Zero, undefined and infinity all become empty text, so an open end of the range shows the
 * placeholder.
 */
const toText = (amount: number | undefined) => (amount && Number.isFinite(amount) ? String(amount) : '');
/**
 * Drops all but digits and points, then rounds: "1,250.50" gives 1251. Empty text, zero and text
 * that is no number, such as "1.2.3", give undefined.
 */
const toAmount = (text: string) => Math.max(0, Math.round(Number(text.replace(/[^\d.]/g, '')))) || undefined;

interface PriceFieldProps {
  label: string;
  placeholder: string;
  amount?: number;
  error?: string;
  onChange: (amount?: number) => void;
}

/**
 * Shows the typed text as long as it means the same amount as the one passed in, else the amount.
 * Typing "12.50" reports 13, and since both round to 13 the field keeps "12.50". With nothing
 * typed and an amount of 100, the two differ and the field shows "100".
 */
function PriceField({ amount, error, onChange, ...field }: PriceFieldProps) {
  // As it was typed: the amount alone would lose the point of "12.", and "12.50" would become 1,250.
  const [typed, setTyped] = useState('');
  return (
    <TextEntryCurrency
      {...field}
      value={toAmount(typed) === toAmount(toText(amount)) ? typed : toText(amount)}
      hasError={error !== undefined}
      helperText={error}
      onChangeText={(text) => {
        setTyped(text);
        onChange(toAmount(text));
      }}
    />
  );
}

/**
 * An emptied field reports undefined, which becomes 0 for the minimum and infinity for the
 * maximum, so the range keeps two numbers.
 */
export function PriceRangeFilter({ value, onChange, label }: ChoiceProps<PriceRange> & { label: string }) {
  const { min, max } = value;
  // A minimum of 0 or an infinite maximum is never reversed. While typing, 200 to 150 is only
  // marked as an error; the draft keeps it until it is applied.
  const isReversed = Boolean(min && max && min > max);
  return (
    <View style={styles.prices}>
      <Secondary.Sm>{label}</Secondary.Sm>
      <FieldPair>
        <PriceField
          label="Minimum"
          placeholder="$0"
          amount={min}
          onChange={(amount = 0) => onChange({ ...value, min: amount })}
        />
        <PriceField
          label="Maximum"
          placeholder="No limit"
          amount={max}
          error={isReversed ? 'Less than the minimum' : undefined}
          onChange={(amount = Number.POSITIVE_INFINITY) => onChange({ ...value, max: amount })}
        />
      </FieldPair>
    </View>
  );
}

const TITLES: Record<HotelFilterType, string> = {
  SORT: 'Sort by',
  RATING: 'Star rating',
  PRICE: 'Price',
  AMENITIES: 'Amenities',
};

/**
 * Reset spreads one of these over the draft, so the other filters keep their values.
 */
const RESETS: Record<HotelFilterType, Partial<HotelFilters>> = {
  SORT: { selectedSort: HOTEL_DEFAULT_FILTERS.selectedSort },
  RATING: { selectedRating: HOTEL_DEFAULT_FILTERS.selectedRating },
  PRICE: { selectedRange: HOTEL_DEFAULT_FILTERS.selectedRange },
  AMENITIES: { selectedAmenities: HOTEL_DEFAULT_FILTERS.selectedAmenities },
};

const formatPrice = (amount: number) => toCurrencyString(amount, { round: true });

/**
 * 100 without a maximum reads as "$100+", and a maximum of 300 alone as "Up to $300". With neither
 * it would be "$0+", so the bar asks for this label only when hasPriceFilter holds.
 */
function getPriceLabel({ min = 0, max = Number.POSITIVE_INFINITY }: PriceRange): string {
  if (!Number.isFinite(max)) return `${formatPrice(min)}+`;
  return min ? `${formatPrice(min)} – ${formatPrice(max)}` : `Up to ${formatPrice(max)}`;
}

/**
 * One amenity is named, more are counted: with three codes, others holds two and the label says "3
 * amenities".
 */
function getAmenitiesLabel([first, ...others]: string[]): string {
  if (!first) return TITLES.AMENITIES;
  return others.length === 0 ? getAmenityDescription(first) : `${others.length + 1} amenities`;
}

interface Props {
  filters: HotelFilters;
  onChangeFilter: (filters: HotelFilters) => void;
  filterDetails: { availableAmenities: string[] };
  showSort?: boolean;
}

/** The filter bar of the results, and the sheet of the filter that is open. A sheet changes nothing until it applies. */
export function HotelSearchFilters({ filters, onChangeFilter, filterDetails, showSort = true }: Props) {
  const sheet = useRef<SheetHandle>(null);
  // Which filter the sheet shows, not whether it is open. It stays set after closing, and the
  // first value only serves until a button is pressed.
  const [open, setOpen] = useState<HotelFilterType>(HotelFilterType.SORT);
  // The initial value matters little, since edit copies the filters again before each opening.
  const [draft, setDraft] = useState(filters);
  const { selectedSort, selectedRating, selectedRange, selectedAmenities, shouldFilterByDvra } = filters;
  // What was chosen stays in the list, also where no hotel has it: there it can be taken back.
  const availableAmenities = [...new Set([...filterDetails.availableAmenities, ...selectedAmenities])];
  const close = () => sheet.current?.close();

  // Takes a whole set of filters, not a change to one, because the parent replaces what it has.
  function apply(changed: HotelFilters) {
    const { min = 0, max = Number.POSITIVE_INFINITY } = changed.selectedRange;
    // A minimum of 300 with a maximum of 200 is applied as 200 to 300.
    const applied = min > max ? { ...changed, selectedRange: { min: max, max: min } } : changed;
    onChangeFilter(applied);
    // Not awaited, so the filters do not wait for the event. It carries the range as it was
    // applied, after the swap.
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.CHANGED_SEARCH_FILTER,
      objectType: 'BUTTON',
      metadata: { screen: TravelTrackingScreens.HOTEL_SEARCH, ...applied },
    });
  }

  function edit(type: HotelFilterType) {
    // Drops what was left in the draft when the sheet was last dismissed without applying.
    setDraft(filters);
    setOpen(type);
    sheet.current?.open();
  }

  // Shared by Apply and Reset, so a reset takes effect at once and needs no further press.
  function closeWith(changed: HotelFilters) {
    close();
    apply(changed);
  }

  const hasPrice = hasPriceFilter(filters);
  // A sort that is not among the options falls back to the title.
  const sortLabel = HOTEL_SORT_OPTIONS.find(({ name }) => name === selectedSort)?.label ?? TITLES.SORT;
  return (
    <>
      <FilterBar>
        {showSort && (
          <FilterButton
            label={sortLabel}
            isSelected={selectedSort !== HOTEL_DEFAULT_FILTERS.selectedSort}
            onPress={() => edit(HotelFilterType.SORT)}
          />
        )}
        <FilterButton
          label="Dovrena"
          icon="star-four-fill"
          iconPosition="left"
          isSelected={Boolean(shouldFilterByDvra)}
          onPress={() => apply({ ...filters, shouldFilterByDvra: shouldFilterByDvra ? undefined : true })}
        />
        <FilterButton
          label={hasPrice ? getPriceLabel(selectedRange) : TITLES.PRICE}
          isSelected={hasPrice}
          onPress={() => edit(HotelFilterType.PRICE)}
        />
        <FilterButton
          label={selectedRating > 1 ? `${selectedRating}${selectedRating < 5 ? '+' : ''} stars` : 'Stars'}
          isSelected={selectedRating > 1}
          onPress={() => edit(HotelFilterType.RATING)}
        />
        <FilterButton
          label={getAmenitiesLabel(selectedAmenities)}
          isSelected={selectedAmenities.length > 0}
          disabled={availableAmenities.length === 0}
          onPress={() => edit(HotelFilterType.AMENITIES)}
        />
      </FilterBar>
      <TravelFilterSheet
        ref={sheet}
        title={TITLES[open]}
        onClose={close}
        onReset={() => closeWith({ ...draft, ...RESETS[open] })}
        onApply={() => closeWith(draft)}
      >
        {open === HotelFilterType.SORT && (
          <HotelSortFilter
            value={draft.selectedSort}
            onChange={(selected) => setDraft({ ...draft, selectedSort: selected })}
          />
        )}
        {open === HotelFilterType.RATING && (
          <HotelRatingFilter
            value={draft.selectedRating}
            onChange={(stars) => setDraft({ ...draft, selectedRating: stars })}
          />
        )}
        {open === HotelFilterType.PRICE && (
          <PriceRangeFilter
            label="Price per night"
            value={draft.selectedRange}
            onChange={(range) => setDraft({ ...draft, selectedRange: range })}
          />
        )}
        {open === HotelFilterType.AMENITIES && (
          <HotelAmenitiesFilter
            selectedAmenities={draft.selectedAmenities}
            availableAmenities={availableAmenities}
            onChange={(amenities) => setDraft({ ...draft, selectedAmenities: amenities })}
          />
        )}
      </TravelFilterSheet>
    </>
  );
}

const styles = StyleSheet.create({
  choices: { paddingBottom: 16 },
  prices: { gap: 12, paddingBottom: 16 },
});
