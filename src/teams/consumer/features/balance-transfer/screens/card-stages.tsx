/** The stages that find out which card the balance comes from. */
import { VaultField } from '@app/shared/card-entry/VaultField';
import { VAULT_FIELDS } from '@app/shared/card-entry/vault-fields';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useBalanceTransfer } from '../BalanceTransferProvider';
import { BT_CLICK_SUBMIT_BANK_NAME, BT_ERROR_BANK_NAME_SUBMIT_FAILED, trackTransferEvent } from '../events';
import { StageHeading } from '../parts/copy';
import { CreditorInstitutionIcon } from '../parts/rows';
import { HelpFindBankSheet } from '../parts/sheets';
import { useReportInstitutionMissMutation } from '../requests';
import { Stage } from '../stages';
import type { CreditorInstitution } from '../types';
import { ACCOUNT_NUMBER_CONFIRMATION_FIELD, ACCOUNT_NUMBER_FIELD } from '../use-creditor-card';
import { type Exits, Outcome } from './outcomes';

const FIELDS = [
  { ...VAULT_FIELDS.cardNumber, name: ACCOUNT_NUMBER_FIELD },
  { ...VAULT_FIELDS.cardNumber, name: ACCOUNT_NUMBER_CONFIRMATION_FIELD, label: 'Confirm card number' },
];

export function AddCardScreen() {
  const { collector, form, lookup } = useBalanceTransfer();
  if (!collector)
    return (
      <EmptyState
        icon="warning-circle-regular"
        title="We can’t take card details right now"
        text="Please try again later."
      />
    );

  function errorOf(name: string) {
    const state = form.formState[name];
    if (state && !state.isValid && !state.isEmpty && !state.isFocused) return 'Check the card number';
    return name === ACCOUNT_NUMBER_CONFIRMATION_FIELD && form.isMismatch ? 'The card numbers don’t match' : undefined;
  }

  return (
    <>
      <StageHeading title="Which card are you paying off?" text="Enter the card with the balance you want to move." />
      {FIELDS.map((field) => (
        <VaultField
          key={`${field.name}/${form.formKey}`}
          collector={collector}
          field={field}
          error={errorOf(field.name)}
          isDisabled={lookup.isLookingUp}
          onStateChange={(state) => form.onFieldStateChange(field.name, state)}
        />
      ))}
      <Secondary.Xs>Your card number is encrypted and used only to send this payment.</Secondary.Xs>
    </>
  );
}

function InstitutionRow({ institution }: { institution: CreditorInstitution }) {
  const { creditorInstitution, setCreditorInstitution } = useBalanceTransfer().lookup;
  return (
    <ChoiceRow
      leading={<CreditorInstitutionIcon institutionName={institution.name} />}
      title={institution.name}
      note={institution.address}
      isSelected={institution.institutionId === creditorInstitution?.institutionId}
      onPress={() => setCreditorInstitution(institution)}
    />
  );
}

export function ConfirmBankScreen() {
  const { lookup, form, goTo } = useBalanceTransfer();
  const { ref, open, close } = useZelkSheet();
  const card = form.accountLast4 ? `your card ending in ${form.accountLast4}` : 'this card';
  return (
    <>
      <StageHeading title="Confirm your bank" text={`Choose the payment address on the statement for ${card}.`} />
      <ChoiceGroup label="Payment address">
        {lookup.creditorInstitutions.map((institution) => (
          <InstitutionRow key={institution.institutionId} institution={institution} />
        ))}
      </ChoiceGroup>
      <Box gap="between-md" alignItems="flex-start">
        <ButtonLink content="Help me find the address" onPress={open} />
        <ButtonLink content="My bank isn’t listed" onPress={() => goTo(Stage.CARD_NOT_FOUND)} />
      </Box>
      <HelpFindBankSheet sheetRef={ref} onClose={close} />
    </>
  );
}

export function CardNotFoundScreen({ onExit }: Exits) {
  const { cardId, plan, enterCard } = useBalanceTransfer();
  const [reportInstitutionMiss, { isLoading }] = useReportInstitutionMissMutation();
  const [typedName, setTypedName] = useState('');
  const [isSubmitted, setIsSubmitted] = useState(false);
  const bankName = typedName.trim();

  async function report() {
    if (!bankName) return;
    trackTransferEvent(BT_CLICK_SUBMIT_BANK_NAME, plan, { bankName });
    const { error } = await reportInstitutionMiss({ cardId, institutionName: bankName });
    if (error) trackTransferEvent(BT_ERROR_BANK_NAME_SUBMIT_FAILED, plan);
    setIsSubmitted(true);
  }

  const actions = {
    primary: { content: 'Try another card', onPress: enterCard },
    secondary: { content: 'Not now', onPress: onExit },
  };
  if (isSubmitted)
    return (
      <Outcome
        {...actions}
        icon="check-bold"
        title="Thanks for letting us know"
        text="We’re working on adding more banks."
      />
    );
  return (
    <Outcome
      {...actions}
      icon="bank-regular"
      title="We couldn’t find your bank"
      text="Tell us its name and we’ll look into adding it."
    >
      <TextEntry
        label="Bank name"
        autoCapitalize="words"
        maxLength={100}
        value={typedName}
        onChangeText={setTypedName}
        onSubmitEditing={() => void report()}
      />
      <Button
        content="Submit bank name"
        color="secondary"
        size="large"
        behavior="fill"
        offReason={!bankName && 'Enter your bank’s name'}
        isLoading={isLoading}
        onPress={() => void report()}
      />
    </Outcome>
  );
}
