import { BillingCountryRow } from '@app/shared/card-entry/BillingCountryRow';
import { FormNotice } from '@app/shared/card-entry/FormNotice';
import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { leadToWrongField, useVgsFieldValidation } from '@app/shared/card-entry/use-vgs-field-validation';
import { VaultForm } from '@app/shared/card-entry/VaultForm';
import { CARD_FIELDS, cardFieldsIn, labelsOf } from '@app/shared/card-entry/vault-fields';
import { HOME_COUNTRY } from '@core/services/format/countries';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { AutoReimburseWishRow } from '../parts/AutoReimburseToggleRow';
import { FAQs, LearnMore } from '../parts/help';
import { useLeaveLinking } from '../use-go-to-wallet';
import { useSubmitHsaFsaCard } from '../use-submit-card';

const LABELS = labelsOf(CARD_FIELDS);

/** Links the debit card of an HSA or FSA. Its number exists only in the vault's fields. */
export default function AddHsaFsaCard() {
  const { collector } = useVgsCollector('third-party-card');
  const { formState, isValid, updateFieldState } = useVgsFieldValidation(LABELS);
  const [country, setCountry] = useState(HOME_COUNTRY);
  const [wantsAutomaticClaims, setWantsAutomaticClaims] = useState(false);
  const [isChecked, setIsChecked] = useState(false);

  const { submitHsaFsaCard, isLoading, refusal } = useSubmitHsaFsaCard({
    isValid,
    collector,
    countryCode: country.id,
    wantsAutomaticClaims,
    onLinked: useLeaveLinking(1),
  });

  function submit() {
    setIsChecked(true);
    if (!isValid) leadToWrongField(collector, formState);
    void submitHsaFsaCard();
  }

  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <Page
        testID="add-health-card"
        heading="Link your HSA/FSA card"
        description="Use your health account’s debit card to get reimbursed right away."
        leave="close"
        footer={
          <>
            <ErrorText isTriedAgain={isLoading}>{refusal}</ErrorText>
            <Button
              content="Link card"
              size="large"
              behavior="fill"
              isLoading={isLoading}
              offReason={!collector && 'Cards can’t be added right now'}
              onPress={submit}
            />
          </>
        }
      >
        {collector ? (
          <VaultForm
            collector={collector}
            fields={cardFieldsIn(country)}
            formState={formState}
            onFieldChange={updateFieldState}
            onSubmit={submit}
            isChecked={isChecked}
            isDisabled={isLoading}
            expirationFormat="month-and-year"
          />
        ) : (
          <FormNotice text="Cards can’t be added right now. Please try again later." />
        )}
        <BillingCountryRow country={country} isDisabled={isLoading} onChange={setCountry} />
        <AutoReimburseWishRow
          consentVariant="instant"
          isEnabled={wantsAutomaticClaims}
          isDisabled={isLoading}
          isToggling={false}
          onToggle={setWantsAutomaticClaims}
        />
        <FAQs />
        <LearnMore />
      </Page>
    </ThemeProvider>
  );
}
