/*
 * Lets the member choose where to search, what to pay per month, what the mortgage should favor
 * and which filters apply. Every sheet takes a ref and a `close` from its parent and reports the
 * result through a callback; nothing here stores the chosen preferences. The budget, mortgage and
 * filter sheets wrap their `onChange` in `closingAfter`, and the address sheet does the same job
 * in its own `select`, so a choice closes the sheet before the parent hears of it. Form fields
 * hold text, which the schemas turn into numbers on submit.
 */
import { PlaceAutocomplete } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { LocationCategories } from '@core/features/location/types';
import { useLocationManager } from '@core/features/location/use-location';
import { requestLocationPermission } from '@core/features/permissions/requests';
import { locationPermissionSelector } from '@core/features/permissions/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { FieldPair } from '@kit/layout/FieldPair';
import { FormSwitchRow } from '@kit/screen/FormSwitchRow';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { ItemRow, Rows } from '@kit/screen/rows';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { showErrorBanner } from '@kit/toasts/banners';
import * as z from '@platform/validation/zod.ahead';
import { type ReactNode, useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { FormNumberField } from '../../../parts/FormNumberField';
import { LowestDownPayment, LowestRate, MORTGAGE_OPTIONS } from '../constants';
import { BuyHomeTrackingEvents, trackHomeClick } from '../events';
import { NO_FILTERS } from '../search';
import type { SearchArea, SearchPreferences } from '../types';
import { useDefaultCities } from '../use-home-search';
import { FormChipField, RadioRows, toDigits, wholeNumber } from './form-fields';
import { ButtonContainer, Divider, SelectorDoneBtn } from './selectors';
import type { SheetControl } from './sheet-control';

/**
 * The forms and the mortgage sheet hand over only the fields they edit, such as `{
 * maxPaymentAmount: 2500 }`, not the whole of `preferences`.
 */
export interface PreferencesEditor {
  preferences: SearchPreferences;
  onChange: (edits: SearchPreferences) => void;
}

type EditorSheetProps = PreferencesEditor & SheetControl;

/**
 * The device's position as a search area; undefined, after telling the member, when it can't be read. Whoever hasn't been
 * asked for it yet is asked here.
 */
export function useCurrentArea() {
  const dispatch = useAppDispatch();
  const isAsking = useSelector(locationPermissionSelector).loading;
  const { requestLocation, isLoading } = useLocationManager(LocationCategories.buyAHome);
  async function locate() {
    // Awaited first, so the position is read only after the member has answered. The answer itself
    // isn't inspected: after a refusal the code still goes on to `requestLocation`, and a failure
    // there leads to the banner.
    await dispatch(requestLocationPermission(LocationCategories.buyAHome));
    try {
      const { latitude, longitude } = await requestLocation();
      // Carries coordinates and no place id, the reverse of a suggestion picked in `AreaSearch`,
      // which has `googlePlaceId` and `sessionToken` but no coordinates. Code that takes a
      // `SearchArea` has to cope with both.
      return { label: 'Current location', latitude, longitude };
    } catch {
      showErrorBanner('We couldn’t find your location', 'Check that location access is on and try again.');
      return undefined;
    }
  }
  // Covers both waits, the permission prompt and the position reading, so a caller can keep its
  // control disabled from start to end.
  return { locate, isLocating: isAsking || isLoading };
}

/** The address search, with the default cities and any `children` offered until the member types. */
export function AreaSearch({ onSelect, children }: { onSelect: (area: SearchArea) => void; children?: ReactNode }) {
  const { cities } = useDefaultCities();
  return (
    <PlaceAutocomplete
      label="City or address"
      onSelect={({ place_id, structured_formatting }, sessionToken) =>
        onSelect({ label: structured_formatting.main_text, googlePlaceId: place_id, sessionToken })
      }
      idleContent={
        <Rows>
          {children}
          {cities.map((city) => (
            <ItemRow key={city.label} icon="buildings-regular" title={city.label} onPress={() => onSelect(city)} />
          ))}
        </Rows>
      }
    />
  );
}

/**
 * Passed to `AreaSearch` as a child, so it is on screen only while the idle content is. It can
 * therefore unmount while a reading is still under way.
 */
function CurrentAreaRow({ onSelect }: { onSelect: (area: SearchArea) => void }) {
  const { locate, isLocating } = useCurrentArea();
  // A ref instead of state, because `selectHere` must see the value as it is after its await, not
  // the one captured when the row was pressed.
  const isShown = useRef(false);
  useEffect(() => {
    // Set here and not just through the initial value: if React runs the cleanup and then the
    // effect again, as Strict Mode does in development, the flag has to return to true.
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  async function selectHere() {
    const area = await locate();
    // Whoever has chosen a place meanwhile, or closed the sheet, keeps theirs.
    if (area && isShown.current) onSelect(area);
  }
  return (
    <ItemRow
      icon="navigation-arrow-regular"
      title={isLocating ? 'Finding you…' : 'Use my current location'}
      isDisabled={isLocating}
      onPress={() => void selectHere()}
    />
  );
}

/**
 * Default cities, typed places and the current location all go through `select`, so each is
 * tracked, closes the sheet and is passed on in the same way.
 */
export function AddressSearchSheet({ onSelect, ...sheet }: SheetControl & { onSelect: (area: SearchArea) => void }) {
  function select(area: SearchArea) {
    // `placeId` is undefined when the member uses the current location.
    trackHomeClick(BuyHomeTrackingEvents.CHANGE_LOCATION, { placeId: area.googlePlaceId });
    sheet.close();
    onSelect(area);
  }
  return (
    <TitledSheet {...sheet} title="Where are you looking?">
      <AreaSearch onSelect={select}>
        <CurrentAreaRow onSelect={select} />
      </AreaSearch>
    </TitledSheet>
  );
}

const priceSchema = z.object({ amount: wholeNumber(500, 100_000, 'Enter an amount from $500 to $100,000') });

function PriceForm({ preferences, onChange }: PreferencesEditor) {
  const form = useZodForm({
    schema: priceSchema,
    defaultValues: { amount: toDigits(preferences.maxPaymentAmount) },
    // Reached only with an amount that passed the schema, already a number. With a value such as
    // 400 the submit stops at the field's error and the sheet stays open.
    onSubmit: ({ amount }) => onChange({ maxPaymentAmount: amount }),
  });
  return (
    <>
      <FormNumberField form={form} name="amount" label="Maximum monthly payment" prefix="$" />
      <SubmitButton form={form} content="Show homes" />
    </>
  );
}

/**
 * Takes the sheet's props first and returns a handler with the shape of `onChange`, so a form can
 * call it without knowing that it sits in a sheet.
 */
const closingAfter =
  ({ close, onChange }: EditorSheetProps) =>
  (edits: SearchPreferences) => {
    // Closing comes first, so the sheet is already on its way out when the parent reacts to the
    // edits, for example with a new search.
    close();
    onChange(edits);
  };

export function PriceInputSheet(props: EditorSheetProps) {
  const { ref, close, preferences } = props;
  return (
    <TitledSheet
      ref={ref}
      close={close}
      title="Your monthly budget"
      description="Payments include principal, interest, taxes, insurance and HOA dues."
    >
      <PriceForm preferences={preferences} onChange={closingAfter(props)} />
    </TitledSheet>
  );
}

/**
 * Puts the id beside each option's own fields, so that the pressed row can report which mortgage
 * type it stands for.
 */
const OPTIMIZATIONS = ([LowestDownPayment, LowestRate] as const).map((id) => ({ id, ...MORTGAGE_OPTIONS[id] }));

/**
 * A press applies the choice straight away, with no separate confirm button. When no preference is
 * set, the lowest down payment shows as selected, but that fallback is for display and isn't
 * reported to the parent.
 */
export function MortgageOptimizationSheet(props: EditorSheetProps & { description?: string }) {
  const { ref, close, preferences, description = 'We’ll price every home this way.' } = props;
  return (
    <TitledSheet ref={ref} close={close} title="What matters most?" description={description}>
      <RadioRows
        label="Mortgage type"
        choices={OPTIMIZATIONS}
        value={preferences.mortgageOptimization ?? LowestDownPayment}
        onChange={(mortgageOptimization) => {
          trackHomeClick(BuyHomeTrackingEvents.EDIT_MORTGAGE_OPTIMIZATION, { mortgageOptimization });
          closingAfter(props)({ mortgageOptimization });
        }}
      />
    </TitledSheet>
  );
}

/**
 * Turns a field's text into a limit, with null for no limit. "3" gives 3, while blank text and "0"
 * both give null, because `Number` makes 0 of each and `||` replaces it. Text that isn't a number
 * becomes NaN and ends as null too.
 */
const bound = z.string().transform((digits) => Number(digits) || null);
/**
 * The check across fields runs on the transformed values, so it compares numbers, not text. A
 * minimum of 1200 with a maximum of 900 fails, and the message appears at the maximum field. Equal
 * values pass, and so does either limit on its own: a missing maximum skips the comparison and a
 * missing minimum counts as 0.
 */
const filtersSchema = z
  .object({
    minimumBedroomsTotal: bound,
    minimumBathroomsTotal: bound,
    minimumLivingArea: bound,
    maximumLivingArea: bound,
    isNewConstruction: z.boolean(),
    hasPool: z.boolean(),
    hasGarage: z.boolean(),
    hasBasement: z.boolean(),
    keywordSearch: z.string().transform((text) => text.trim() || undefined),
  })
  .refine(
    ({ minimumLivingArea, maximumLivingArea }) => !maximumLivingArea || maximumLivingArea >= (minimumLivingArea ?? 0),
    {
      path: ['maximumLivingArea'],
      message: 'Must be at least the minimum',
    },
  );

/**
 * The ids are text because the form's fields are; `bound` turns a chosen "2" into the number 2 on
 * submit.
 */
const ROOM_COUNTS = [{ id: '', label: 'Any' }, ...['1', '2', '3', '4'].map((id) => ({ id, label: `${id}+` }))];

function FiltersForm({ preferences, onChange }: PreferencesEditor) {
  // The defaults must fit the schema's input types. `Boolean` gives false for a switch that was
  // never set, since `z.boolean()` rejects undefined.
  const form = useZodForm({
    schema: filtersSchema,
    defaultValues: {
      minimumBedroomsTotal: toDigits(preferences.minimumBedroomsTotal),
      minimumBathroomsTotal: toDigits(preferences.minimumBathroomsTotal),
      minimumLivingArea: toDigits(preferences.minimumLivingArea),
      maximumLivingArea: toDigits(preferences.maximumLivingArea),
      isNewConstruction: Boolean(preferences.isNewConstruction),
      hasPool: Boolean(preferences.hasPool),
      hasGarage: Boolean(preferences.hasGarage),
      hasBasement: Boolean(preferences.hasBasement),
      keywordSearch: preferences.keywordSearch ?? '',
    },
    onSubmit: onChange,
  });
  // Done submits the form and so validates it. Clear skips the form and passes `NO_FILTERS`
  // directly, which works even while a field holds an invalid value.
  return (
    <>
      <FormChipField form={form} name="minimumBedroomsTotal" label="Bedrooms" choices={ROOM_COUNTS} />
      <FormChipField form={form} name="minimumBathroomsTotal" label="Bathrooms" choices={ROOM_COUNTS} />
      <FieldPair>
        <FormNumberField form={form} name="minimumLivingArea" label="Min sq ft" />
        <FormNumberField form={form} name="maximumLivingArea" label="Max sq ft" />
      </FieldPair>
      <Rows>
        <FormSwitchRow form={form} name="isNewConstruction" title="Built in 2010 or later" />
        <FormSwitchRow form={form} name="hasGarage" title="Garage" />
        <FormSwitchRow form={form} name="hasBasement" title="Basement" />
        <FormSwitchRow form={form} name="hasPool" title="Pool" />
      </Rows>
      <FormTextField form={form} name="keywordSearch" label="Keyword" placeholder="Fireplace, home office…" />
      <Divider />
      <ButtonContainer>
        <Button content="Clear filters" size="large" treatment="ghost" onPress={() => onChange(NO_FILTERS)} />
        <SelectorDoneBtn onPress={form.submit} />
      </ButtonContainer>
    </>
  );
}

/**
 * Both buttons of the form end in the wrapped `onChange`, so Clear closes the sheet just as Done
 * does.
 */
export function HomeFilters(props: EditorSheetProps) {
  const { ref, close, preferences } = props;
  return (
    <TitledSheet ref={ref} close={close} title="Filters">
      <FiltersForm preferences={preferences} onChange={closingAfter(props)} />
    </TitledSheet>
  );
}
