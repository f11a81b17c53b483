import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { getQueryError } from '@core/services/errors/readers';
import { ChoiceRow } from '@kit/screen/ChoiceRow';
import { RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { ApplicationStageBase, ApplicationStageContent, StageButton } from '../parts/ApplicationStageBase';
import { useUpdateApplicationOptionsMutation } from '../requests';
import { designsOf, getCardDesignOptions, isDraft } from '../rules';

export function DesignSelection() {
  const { createApplicationData: application, applicationId, products, updateApplication, setStage } = useApplication();
  const stageArt = useStageContent()?.cardArt?.responsiveImage?.src;
  const [updateApplicationOptions, { isLoading, error }] = useUpdateApplicationOptionsMutation();
  const [cardDesign, setCardDesign] = useState(application?.applicationData?.cardDesign);
  const designs = designsOf(products, application?.cardProduct);
  const options = getCardDesignOptions(application?.cardProduct).map((option) => ({
    ...option,
    artUrl: designs.find((design) => design.cardDesign === option.value)?.cardImageUrl ?? option.buttonArtUrl,
  }));
  const cardArtUrl = options.find(({ value }) => value === cardDesign)?.artUrl;
  // An application that was sent back may still carry its former offer.
  const isForOffer = application?.offer !== undefined && !isDraft(application);

  async function confirm() {
    if (!cardDesign || !application) return;
    if (isForOffer) {
      // The finish reaches the service with the acceptance.
      updateApplication({ cardArtUrl }, { cardDesign });
      return setStage('APPROVED');
    }
    const { data } = await updateApplicationOptions({ applicationId, additionalOptions: { cardDesign } });
    if (!data) return;
    updateApplication(data, { cardDesign });
    setStage('FINANCIAL_INFO');
  }

  return (
    <ApplicationStageBase
      actionRail={
        <StageButton
          offReason={!cardDesign && 'Choose a design'}
          isLoading={isLoading}
          error={error && getQueryError(error, 'We couldn’t save your choice. Please try again.').message}
          onPress={() => void confirm()}
        />
      }
    >
      <ApplicationStageContent>
        <CardFace imageUrl={cardArtUrl ?? stageArt ?? application?.cardArtUrl} width={280} />
        <RowGroup>
          {options.map(({ value, label, artUrl }) => (
            <ChoiceRow
              key={value}
              title={label}
              note={designs.find((design) => design.cardDesign === value)?.designOptionsDetails}
              leading={<CardFace imageUrl={artUrl} width={56} />}
              isSelected={value === cardDesign}
              onPress={() => setCardDesign(value)}
            />
          ))}
        </RowGroup>
      </ApplicationStageContent>
    </ApplicationStageBase>
  );
}
