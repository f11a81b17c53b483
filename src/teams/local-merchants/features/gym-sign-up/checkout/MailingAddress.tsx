import { useWrongField } from '@app/shared/forms/use-wrong-field';
import { normalizeState, STATES } from '@core/services/format/us-states';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { FieldPair } from '@kit/layout/FieldPair';
import { useState } from 'react';
import { ExpandableRow } from './ExpandableRow';
import type { MailingAddressInfo } from './use-property-unit-address';

const EMPTY: MailingAddressInfo = { lineOne: '', lineTwo: '', city: '', state: '', zip: '' };

const formatAddress = ({ lineOne, lineTwo, city, state, zip }: MailingAddressInfo) =>
  [lineOne, lineTwo, city, `${state} ${zip}`].filter((part) => part.trim()).join(', ');

const isState = (text: string) => STATES.some(({ id }) => id === normalizeState(text));
const isZip = (text: string) => /^\d{5}(-\d{4})?$/.test(text.trim());

interface Props {
  addressInfo?: MailingAddressInfo;
  /** The address of the member's home may still come. */
  isLoading?: boolean;
  isOpen: boolean;
  onToggle: () => void;
  onSave: (address: MailingAddressInfo) => void;
}

export function MailingAddress({ addressInfo, isLoading = false, isOpen, onToggle, onSave }: Props) {
  // Whoever opened the form by then would type what is already known.
  const isAwaited = useBriefWait(isLoading) && !isOpen;
  const [draft, setDraft] = useState(addressInfo ?? EMPTY);
  const [isChecked, setIsChecked] = useState(false);
  const { refOf, leadToWrong } = useWrongField<keyof MailingAddressInfo>();
  const errors: Partial<Record<keyof MailingAddressInfo, string>> = {
    lineOne: draft.lineOne.trim() ? undefined : 'Enter your street address',
    city: draft.city.trim() ? undefined : 'Enter your city',
    state: isState(draft.state) ? undefined : 'Enter a US state',
    zip: isZip(draft.zip) ? undefined : 'Enter 5 digits',
  };
  const entry = (field: keyof MailingAddressInfo, label: string) => ({
    ref: refOf(field),
    label,
    value: draft[field],
    onChangeText: (text: string) => setDraft((now) => ({ ...now, [field]: text })),
    hasError: isChecked && errors[field] !== undefined,
    helperText: isChecked ? errors[field] : undefined,
  });

  function toggle() {
    setDraft(addressInfo ?? EMPTY);
    setIsChecked(false);
    onToggle();
  }

  function save() {
    setIsChecked(true);
    if (leadToWrong(errors)) return;
    const { lineOne, lineTwo, city, state, zip } = draft;
    onSave({
      lineOne: lineOne.trim(),
      lineTwo: lineTwo.trim(),
      city: city.trim(),
      state: normalizeState(state),
      zip: zip.trim(),
    });
    onToggle();
  }

  return (
    <ExpandableRow
      icon="house-regular"
      title="Mailing address"
      summary={addressInfo && formatAddress(addressInfo)}
      placeholder={isAwaited ? 'Looking up your address…' : 'Needed to continue'}
      isLoading={isAwaited}
      isOpen={isOpen}
      onToggle={toggle}
      onSave={save}
    >
      <TextEntry {...entry('lineOne', 'Street address')} autoComplete="address-line1" />
      <TextEntry {...entry('lineTwo', 'Apartment or unit (optional)')} autoComplete="address-line2" />
      <TextEntry {...entry('city', 'City')} autoCapitalize="words" />
      <FieldPair>
        <TextEntry {...entry('state', 'State')} autoCapitalize="characters" />
        <TextEntry {...entry('zip', 'ZIP code')} autoComplete="postal-code" inputMode="numeric" />
      </FieldPair>
    </ExpandableRow>
  );
}
