/*
 * Lets the member choose the card's finish, either on the way to the finances or once an offer is
 * there. Options come from getCardDesignOptions and are enriched with the product list's art,
 * details and availability. For an offer, confirm only updates the local application and moves to
 * APPROVED. Otherwise it saves the choice with the service first and goes on to FINANCIAL_INFO.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { getQueryError } from '@core/services/errors/readers';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { useState } from 'react';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { ApplicationStageBase, ApplicationStageContent, StageButton } from '../parts/ApplicationStageBase';
import { useUpdateApplicationOptionsMutation } from '../requests';
import { designsOf, getCardDesignOptions, isDraft } from '../rules';

export function DesignSelection() {
  const { createApplicationData: application, applicationId, products, updateApplication, setStage } = useApplication();
  const stageArt = useStageContent()?.cardArt?.responsiveImage?.src;
  const [updateApplicationOptions, { isLoading }] = useUpdateApplicationOptionsMutation();
  const [picked, setPicked] = useState(application?.applicationData?.cardDesign);
  const { error, setError } = useCheckoutError(undefined, { details: picked });
  const designs = designsOf(products, application?.cardProduct);
  const options = getCardDesignOptions(application?.cardProduct).map((option) => {
    const design = designs.find(({ cardDesign }) => cardDesign === option.value);
    // Only an explicit false disables a design, so one that the list omits or says nothing about
    // can still be chosen.
    const isAvailable = design?.isAvailable !== false;
    const note = isAvailable ? design?.designOptionsDetails : 'Not available right now';
    return { ...option, isAvailable, note, artUrl: design?.cardImageUrl ?? option.buttonArtUrl };
  });
  // picked is what was tapped or saved, chosen what can be confirmed. If MIRROR was saved but is
  // now unavailable, chosen is undefined, no row is selected and the button asks for a design.
  const chosen = options.find(({ value, isAvailable }) => isAvailable && value === picked);
  // An application that was sent back may still carry its former offer.
  const isForOffer = application?.offer !== undefined && !isDraft(application);

  async function confirm() {
    if (!chosen || !application) return;
    const { value: cardDesign, artUrl: cardArtUrl } = chosen;
    if (isForOffer) {
      // The finish reaches the service with the acceptance.
      updateApplication({ cardArtUrl }, { cardDesign });
      return setStage('APPROVED');
    }
    setError(undefined);
    const answer = await updateApplicationOptions({ applicationId, additionalOptions: { cardDesign } });
    const { data } = answer;
    // Without data the stage stays put, so the member can try again with the same choice.
    if (!data) return setError(getQueryError(answer.error, 'We couldn’t save your choice. Please try again.').message);
    // The answer is typed as partial, so the chosen design is handed over beside it.
    updateApplication(data, { cardDesign });
    setStage('FINANCIAL_INFO');
  }

  return (
    <ApplicationStageBase
      actionRail={
        <StageButton
          offReason={!chosen && 'Choose a design'}
          isLoading={isLoading}
          error={error}
          onPress={() => void confirm()}
        />
      }
    >
      <ApplicationStageContent>
        <CardFace imageUrl={chosen?.artUrl ?? stageArt ?? application?.cardArtUrl} width={280} />
        <ChoiceGroup label="Card design">
          {options.map(({ value, label, note, artUrl, isAvailable }) => (
            <ChoiceRow
              key={value}
              title={label}
              note={note}
              leading={<CardFace imageUrl={artUrl} width={56} />}
              isSelected={value === chosen?.value}
              isDisabled={!isAvailable}
              onPress={() => setPicked(value)}
            />
          ))}
        </ChoiceGroup>
      </ApplicationStageContent>
    </ApplicationStageBase>
  );
}
