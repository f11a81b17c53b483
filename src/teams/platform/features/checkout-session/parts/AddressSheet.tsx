/*
 * Lets the member search for a delivery address, pick a suggestion, add a unit and save. Typed
 * text feeds the lookup until a suggestion is picked; its place id then serves to read the full
 * address on saving. The inner form holds all the state, while the outer component passes the
 * finished address to its caller and closes the sheet only when no message comes back.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import {
  type AddressSuggestion,
  getCheckoutAddressDetails,
  suggestAddresses,
  toDeliveryAddress,
} from '@core/features/checkout/address';
import type { DEFAULT_ADDRESS_COPY } from '@core/features/checkout/copy';
import type { DeliveryAddress } from '@core/features/checkout/types';
import { findTypedUnit } from '@core/features/residence/address';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { ItemRow } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { randomUuid } from '@platform/random';
import { type RefObject, useState } from 'react';
import { ChoiceError } from './rows';

/**
 * Counted after trimming: "12 " is two characters and starts no lookup, "12 M" is four and does.
 */
const LEAST_LETTERS = 3;

interface Props {
  copy: typeof DEFAULT_ADDRESS_COPY;
  /** Resolves to the message when the address was refused: the sheet then stays. */
  onSave: (address: DeliveryAddress) => Promise<string | undefined>;
}

export function AddressSheet({ ref, copy, onSave }: Props & { ref: RefObject<SheetHandle | null> }) {
  async function save(address: DeliveryAddress) {
    const message = await onSave(address);
    // The message is also returned, since the form shows it in the sheet that stays open.
    if (!message) ref.current?.close();
    return message;
  }
  return (
    <SheetPartial
      ref={ref}
      toolbar={{ mainContent: <Heading.Xs>{copy.addressTitle}</Heading.Xs> }}
      testID="address-sheet"
    >
      <Entry copy={copy} onSave={save} />
    </SheetPartial>
  );
}

function Entry({ copy, onSave }: Props) {
  // The suggestions and the details request share this token, which stays the same for as long as
  // the form is mounted. The function is passed uncalled, so it runs for the initial state and not
  // on each render.
  const [token] = useState(randomUuid);
  const [text, setText] = useState('');
  const [picked, setPicked] = useState<AddressSuggestion>();
  const [unit, setUnit] = useState('');
  // What was said of one address is nothing to the next.
  const { error, setError } = useCheckoutError(undefined, { details: [picked?.placeId, unit] });
  const [isSaving, setIsSaving] = useState(false);

  const query = text.trim();
  const isSearching = !picked && query.length >= LEAST_LETTERS;
  const { answer: suggestions, error: searchError } = useLatestAnswer(isSearching && { query }, (question) =>
    suggestAddresses(question.query, token),
  );

  function pick(suggestion: AddressSuggestion) {
    setPicked(suggestion);
    // A unit found in the typed text wins; without one, what already stands in the unit field is
    // kept.
    setUnit(findTypedUnit(text) ?? unit);
  }

  async function save({ placeId }: AddressSuggestion) {
    setError(undefined);
    setIsSaving(true);
    try {
      // The details are read before the address is handed on. A refusal comes back as a message, a
      // failed read lands in the catch, and success gives undefined, which leaves no error.
      setError(await onSave(toDeliveryAddress(await getCheckoutAddressDetails(placeId, token, true), unit)));
    } catch (failure) {
      setError(getErrorMessage(failure, copy.errorBody));
    } finally {
      setIsSaving(false);
    }
  }

  return (
    <Box gap="between-lg">
      <TextEntry
        label={copy.searchLabel}
        value={picked?.name ?? text}
        autoComplete="street-address"
        onChangeText={(typed) => {
          // The field shows the name of the pick in place of the text, so an edit has to drop the
          // pick to become visible. That also switches the button off until another suggestion is
          // chosen.
          setPicked(undefined);
          setText(typed);
        }}
      />
      <SearchCount search={query} count={suggestions?.length} />
      {suggestions && (
        <Box>
          {suggestions.map((suggestion) => (
            <ItemRow
              mask
              key={suggestion.placeId}
              leading={<Icon token="map-pin-regular" />}
              title={suggestion.name}
              note={suggestion.fullAddress}
              onPress={() => pick(suggestion)}
            />
          ))}
          {suggestions.length === 0 && <Secondary.Sm>{copy.noMatches}</Secondary.Sm>}
        </Box>
      )}
      {picked && <TextEntry label={copy.unitLabel} autoComplete="address-line2" value={unit} onChangeText={setUnit} />}
      <ChoiceError>{error ?? (searchError ? getErrorMessage(searchError, copy.errorBody) : undefined)}</ChoiceError>
      <Button
        content={copy.save}
        size="large"
        behavior="fill"
        offReason={!picked && 'Choose an address'}
        isLoading={isSaving}
        onPress={() => picked && void save(picked)}
      />
    </Box>
  );
}
