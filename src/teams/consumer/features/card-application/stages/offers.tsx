import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import {
  CardApplicationEvents,
  trackButtonClick,
  trackCardApplicationAccepted,
} from '@core/features/zelk-card/application-events';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { CARD_PRODUCTS, getCardProductDisplayName } from '@core/features/zelk-card/products';
import { ApplicationStatus } from '@core/features/zelk-card/vocabulary';
import { getQueryError } from '@core/services/errors/readers';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { PageContent } from '@kit/screen/Page';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { useNavigation } from '@react-navigation/native';
import { useDispatch } from 'react-redux';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { ApplicationStageBase, StageButton } from '../parts/ApplicationStageBase';
import { Entrance } from '../parts/Entrance';
import { type Acceptance, useAcceptCardOfferMutation, useGetCardApplicationMutation } from '../requests';
import { cardArtOf, designsOf, stageOf } from '../rules';
import { refreshAfterNewCard, resetToWallet, useCardAppliedRedirect } from '../use-card-applied-redirect';
import { useCardMultipliers } from '../use-card-multipliers';

const CENTERED = { textAlign: 'center' } as const;

function CardHeading() {
  const { createApplicationData, products } = useApplication();
  const content = useStageContent();
  return (
    <Entrance from={{ y: 24, scale: 0.94 }} style={{ gap: 8 }}>
      <CardFace imageUrl={cardArtOf(createApplicationData, products)} />
      <ScreenTitleContext value={true}>
        <Heading.Xl style={[CENTERED, { marginTop: 12 }]}>{content?.title}</Heading.Xl>
      </ScreenTitleContext>
      <Secondary.Md style={CENTERED}>{content?.body}</Secondary.Md>
    </Entrance>
  );
}

function OfferDetails() {
  const { cardProduct, offer } = useApplication().createApplicationData ?? {};
  if (!offer) return null;
  return (
    <Entrance delay={200}>
      <RowGroup>
        <Box py="padding-lg">
          <ValueLine label="Card" value={getCardProductDisplayName(cardProduct)} />
          <ValueLine label="Credit limit" value={formatCardAmount(offer.creditLimit.amount)} />
          <ValueLine label="Purchase APR" value={`${offer.purchaseApr}% variable`} />
          <ValueLine label="Annual fee" value={formatCardAmount(offer.annualFee.amount)} />
        </Box>
      </RowGroup>
    </Entrance>
  );
}

export function ApplicationApproved() {
  const dispatch = useDispatch();
  const { createApplicationData: application, applicationId, products, updateApplication, setStage } = useApplication();
  const [acceptCardOffer] = useAcceptCardOfferMutation();
  const [getCardApplication] = useGetCardApplicationMutation();
  const { invalidateAvailablePoints } = useLoyalty();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { submit, refusal, isSubmitting } = useSubmission({
    name: 'card-offer',
    send: (acceptance: Acceptance, { idempotencyKey }) =>
      acceptCardOffer({ ...acceptance, idempotencyKey })
        .unwrap()
        // After a failure too: if only the response was lost, the card exists.
        .finally(() => refreshAfterNewCard(dispatch)),
    readAnswer: ({ status }) => (status === ApplicationStatus.DECLINED ? 'refused' : 'accepted'),
    isOnceOnly: true,
    describe: () => `${getCardProductDisplayName(application?.cardProduct)} offer`,
    onAccepted(accepted) {
      void trackCardApplicationAccepted({ applicationId });
      if (accepted) updateApplication(accepted);
      setStage('RESERVED');
      return invalidateAvailablePoints();
    },
  });
  const offerId = application?.offer?.offerId;

  async function accept() {
    if (!offerId) return;
    trackButtonClick(CardApplicationEvents.ACCEPT_OFFER);
    const result = await submit({ applicationId, offerId, cardDesign: application?.applicationData?.cardDesign });
    if (result.kind === 'accepted') showReceipt('You accepted your card offer');
    if (result.kind !== 'refused') return;
    showRefusal('We didn’t open your card', explain(result.error));
    // The issuer’s last check may have declined the application, or the member may have accepted on the web site.
    const { data } = await getCardApplication({ applicationId });
    if (!data) return;
    updateApplication(data);
    if (data.status !== application?.status) setStage(stageOf(data, products));
  }

  const explain = (error: unknown) => getQueryError(error, 'We couldn’t open your card. Please try again.').message;
  return (
    <ApplicationStageBase
      isBusy={isSubmitting}
      actionRail={
        <Entrance delay={400} from={{}} style={{ gap: 8 }}>
          <StageButton
            isLoading={isSubmitting}
            offReason={!offerId && 'This offer isn’t ready yet. Please check back soon.'}
            error={refusal && explain(refusal)}
            onPress={() => void accept()}
          />
        </Entrance>
      }
    >
      <PageContent>
        <CardHeading />
        <OfferDetails />
      </PageContent>
    </ApplicationStageBase>
  );
}

export function ApplicationCounteroffer() {
  const { createApplicationData, products, setStage } = useApplication();
  const leave = useCardAppliedRedirect();
  const hasFinishes = designsOf(products, createApplicationData?.cardProduct).length > 1;
  return (
    <ApplicationStageBase
      actionRail={
        <>
          <StageButton onPress={() => setStage(hasFinishes ? 'DESIGN_SELECTION' : 'APPROVED')} />
          <Button content="Not now" size="large" behavior="fill" treatment="ghost" onPress={leave} />
        </>
      }
    >
      <PageContent>
        <CardHeading />
        <OfferDetails />
      </PageContent>
    </ApplicationStageBase>
  );
}

function EarnRates() {
  const product = useApplication().createApplicationData?.cardProduct;
  const { title, multipliers, baseMultipliers } = useCardMultipliers({
    cardProduct: product && CARD_PRODUCTS[product]?.walletCode,
    brand: 'MASTERCARD',
  });
  const rates = [multipliers, baseMultipliers].filter(Array.isArray).flat() as { title: string; multiplier: string }[];
  if (rates.length === 0) return null;
  return (
    <RowGroup title={title}>
      <Box py="padding-lg">
        {rates.map((rate) => (
          <ValueLine key={rate.title} label={rate.title} value={rate.multiplier} />
        ))}
      </Box>
    </RowGroup>
  );
}

export function ApplicationReserved() {
  const navigation = useNavigation();

  function openWallet() {
    trackButtonClick(CardApplicationEvents.CARD_APPLICATION_POSTONBOARDING_NAVIGATION);
    navigation.dispatch(resetToWallet());
  }

  return (
    <ApplicationStageBase onClose={openWallet} actionRail={<StageButton onPress={openWallet} />}>
      <PageContent>
        <CardHeading />
        <EarnRates />
      </PageContent>
    </ApplicationStageBase>
  );
}
