import { CheckRow } from '@app/shared/forms/fields';
import { NoCreditImpactBadge } from '@app/teams/consumer/features/card-selector/parts/NoCreditImpactBadge';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { legalTerms } from '@core/features/legal-documents/legal-terms';
import {
  CardApplicationEvents,
  trackButtonClick,
  trackCardApplicationSubmitted,
} from '@core/features/zelk-card/application-events';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { getCardProductDisplayName } from '@core/features/zelk-card/products';
import { getCustomProperties, getQueryError } from '@core/services/errors/readers';
import { openLink } from '@core/services/links/open-link';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useApplication } from '../ApplicationProvider';
import { ApplicationStageBase, ApplicationStageContent, StageButton } from '../parts/ApplicationStageBase';
import { useSubmitCardApplicationMutation } from '../requests';

const AGREEMENTS = [
  { id: 'ELECTRONIC_COMMUNICATIONS', label: 'I agree to get notices and disclosures electronically.' },
  { id: 'CREDIT_TERMS', label: 'I’ve read the rates, fees and terms, and I authorize a check of my credit.' },
];

const DOCUMENTS = [
  { title: 'Rates, fees and terms', url: legalTerms.ImportantCreditTerms },
  { title: 'Privacy policy', url: legalTerms.PrivacyPolicy },
];

export function ApplicationTerms() {
  const { createApplicationData, applicationId, setStage, startPolling, setJourneyApplicationToken } = useApplication();
  const [submitCardApplication, { isLoading }] = useSubmitCardApplicationMutation();
  const [agreements, setAgreements] = useState<string[]>([]);
  const [message, setMessage] = useState<string>();
  const showRefusal = useRefusalNotice();
  const { cardProduct, terms } = createApplicationData ?? {};

  async function submit() {
    setMessage(undefined);
    trackButtonClick(CardApplicationEvents.SEE_MY_OFFER);
    const { data, error } = await submitCardApplication({ applicationId, agreements });
    if (data) {
      void trackCardApplicationSubmitted({ applicationId });
      return startPolling(data.timeoutInMilliseconds);
    }
    const token = getCustomProperties(error)?.journeyApplicationToken;
    if (typeof token !== 'string') {
      const { message: reason } = getQueryError(error, 'We couldn’t submit your application. Please try again.');
      return showRefusal('We didn’t submit your card application', reason) || setMessage(reason);
    }
    setJourneyApplicationToken(token);
    setStage('IDENTITY_VERIFICATION');
  }

  return (
    <ApplicationStageBase
      isBusy={isLoading}
      actionRail={<StageButton isLoading={isLoading} error={message} onPress={() => void submit()} />}
    >
      <ApplicationStageContent>
        <RowGroup>
          <Box py="padding-lg">
            <ValueLine label="Card" value={getCardProductDisplayName(cardProduct)} />
            {terms && <ValueLine label="Annual fee" value={formatCardAmount(terms.annualFee.amount)} />}
            {terms && <ValueLine label="Purchase APR" value={terms.purchaseApr} />}
          </Box>
          {DOCUMENTS.map(({ title, url }) => (
            <LinkRow key={title} title={title} isExternal onPress={() => void openLink(url)} />
          ))}
        </RowGroup>
        <Box>
          {AGREEMENTS.map(({ id, label }) => (
            <CheckRow
              key={id}
              label={label}
              isChecked={agreements.includes(id)}
              onChange={(isChecked) =>
                setAgreements(isChecked ? [...agreements, id] : agreements.filter((other) => other !== id))
              }
            />
          ))}
        </Box>
        <NoCreditImpactBadge />
      </ApplicationStageContent>
    </ApplicationStageBase>
  );
}
