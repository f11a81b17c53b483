/*
 * Shows the card's terms and documents, collects the agreements and submits the application. A
 * submission leads to an identity check, to a wait for the decision, or to a reason shown as a
 * notice or at the button. A failed request isn't taken as final, since findWait first asks the
 * service whether the application went through. The card, the agreements and the stage live in the
 * application context; this component keeps only the message and the running task.
 */
import { CheckRow } from '@app/shared/forms/fields';
import { useTask } from '@app/shared/tasks/use-task';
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
import { USUAL_WAIT, useGetCardApplicationMutation, useSubmitCardApplicationMutation } from '../requests';
import { isDraft } from '../rules';

/**
 * The ids go to the service as agreements and key the ticks; the labels are only shown.
 */
const AGREEMENTS = [
  { id: 'ELECTRONIC_COMMUNICATIONS', label: 'I agree to get notices and disclosures electronically.' },
  { id: 'CREDIT_TERMS', label: 'I’ve read the rates, fees and terms, and I authorize a check of my credit.' },
];

const DOCUMENTS = [
  { title: 'Rates, fees and terms', url: legalTerms.ImportantCreditTerms },
  { title: 'Privacy policy', url: legalTerms.PrivacyPolicy },
];

export function ApplicationTerms() {
  const {
    createApplicationData,
    applicationId,
    agreements,
    setAgreements,
    setStage,
    startPolling,
    setJourneyApplicationToken,
  } = useApplication();
  const [submitCardApplication] = useSubmitCardApplicationMutation();
  const [getCardApplication] = useGetCardApplicationMutation();
  const submitting = useTask();
  const [message, setMessage] = useState<string>();
  const showRefusal = useRefusalNotice();
  const { cardProduct, terms } = createApplicationData ?? {};

  /** If only the response was lost, the application is no draft any more. */
  async function findWait() {
    const { data } = await getCardApplication({ applicationId });
    // A draft or a failed read gives undefined, and submit then reports the original error. Any
    // later status gives the usual 30 seconds, as the answer with the real wait is gone.
    return data && !isDraft(data) ? USUAL_WAIT : undefined;
  }

  // Takes the whole new selection, not the one id that changed. Ticking adds an id and unticking
  // filters it out, so the length tells when the selection is complete.
  function agree(ids: string[]) {
    setAgreements(ids);
    // What was missing is there now.
    if (ids.length === AGREEMENTS.length) setMessage(undefined);
  }

  async function submit() {
    // The old message goes first, so that a retry doesn't run under it.
    setMessage(undefined);
    trackButtonClick(CardApplicationEvents.SEE_MY_OFFER);
    const { data, error } = await submitCardApplication({ applicationId, agreements });
    const token = getCustomProperties(error)?.journeyApplicationToken;
    // The need for an identity check arrives as an error that carries a token. This has to come
    // before findWait, which would spend a request and could start a wait instead of the check.
    if (typeof token === 'string') {
      setJourneyApplicationToken(token);
      return setStage('IDENTITY_VERIFICATION');
    }
    // data comes from a post that got through, so the application is read again only when it's
    // missing.
    const wait = data ?? (await findWait());
    if (wait) {
      // Tracking isn't awaited, so polling starts at once.
      void trackCardApplicationSubmitted({ applicationId });
      return startPolling(wait.timeoutInMilliseconds);
    }
    const { message: reason } = getQueryError(error, 'We couldn’t submit your application. Please try again.');
    // When showRefusal returns true, the reason isn't repeated at the button.
    if (!showRefusal('We didn’t submit your card application', reason)) setMessage(reason);
  }

  return (
    <ApplicationStageBase
      isBusy={submitting.isRunning}
      actionRail={
        <StageButton isLoading={submitting.isRunning} error={message} onPress={() => void submitting.run(submit)} />
      }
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
                agree(isChecked ? [...agreements, id] : agreements.filter((other) => other !== id))
              }
            />
          ))}
        </Box>
        <NoCreditImpactBadge />
      </ApplicationStageContent>
    </ApplicationStageBase>
  );
}
