/*
 * Draws the form for a new card and joins two ways to fill it: typing into the vault's inputs, or
 * a scan that works on the same collector. The chosen country decides which fields appear, and its
 * id goes along when the card is added. The adding, its progress and its refusal belong to the
 * parent and come in through `adding`.
 */
import { BillingCountryRow } from '@app/shared/card-entry/BillingCountryRow';
import { FormNotice } from '@app/shared/card-entry/FormNotice';
import { leadToWrongField, useVgsFieldValidation } from '@app/shared/card-entry/use-vgs-field-validation';
import { VaultForm } from '@app/shared/card-entry/VaultForm';
import { CARD_FIELDS, cardFieldsIn, labelsOf } from '@app/shared/card-entry/vault-fields';
import { HOME_COUNTRY } from '@core/services/format/countries';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import type { VaultCollector } from '@platform/card-vault/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { scheduleCardScanAutoLaunch, useCardScan } from '../card-scan';
import type { useAddCard } from '../use-add-card';

const LABELS = labelsOf(CARD_FIELDS);

/** Screens move by the system's own animation: when the script has nothing to do, it is over. */
function runWhenIdle(task: () => void) {
  // The timeout bounds the wait: a script that stays busy still gets the task after about 1000 ms,
  // and the 400 ms of the launch delay come on top.
  const handle = requestIdleCallback(task, { timeout: 1000 });
  return { cancel: () => cancelIdleCallback(handle) };
}

interface Props {
  collector: VaultCollector;
  adding: ReturnType<typeof useAddCard>;
  startsWithScan?: boolean;
}

/** A card's own details, typed or scanned. */
export function CardForm({ collector, adding, startsWithScan = false }: Props) {
  const { formState, isValid, updateFieldState } = useVgsFieldValidation(LABELS);
  const { handleScanCard, isScanUnavailable } = useCardScan(collector);
  const [country, setCountry] = useState(HOME_COUNTRY);
  const [isChecked, setIsChecked] = useState(false);
  const { add, isAdding, refusal } = adding;

  // Reads the newest handler without being a dependency. If the effect depended on the handler,
  // each render would cancel the waiting launch and schedule it anew.
  const launch = useEffectEvent(() => void handleScanCard());
  useEffect(() => {
    if (!startsWithScan) return undefined;
    // The returned function is the effect's cleanup, so a form that goes away before the launch
    // never opens the scanner.
    return scheduleCardScanAutoLaunch(() => launch(), runWhenIdle);
  }, [startsWithScan]);

  function submit() {
    // Set whether or not the form is valid: from the first try on, wrong fields show their errors,
    // also while they are being corrected.
    setIsChecked(true);
    if (isValid) void add(country.id);
    else leadToWrongField(collector, formState);
  }

  return (
    <Box gap="between-xl">
      {!isScanUnavailable && (
        <Button
          content="Scan card"
          leftIcon="camera-regular"
          color="secondary"
          behavior="fill"
          isDisabled={isAdding}
          onPress={() => void handleScanCard()}
        />
      )}
      <VaultForm
        collector={collector}
        fields={cardFieldsIn(country)}
        formState={formState}
        onFieldChange={updateFieldState}
        onSubmit={submit}
        isChecked={isChecked}
        isDisabled={isAdding}
        expirationFormat="month-and-year"
      />
      <BillingCountryRow country={country} isDisabled={isAdding} onChange={setCountry} />
      {refusal && <FormNotice text={refusal} />}
      <Button content="Add card" size="large" behavior="fill" isLoading={isAdding} onPress={submit} />
    </Box>
  );
}
