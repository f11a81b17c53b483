import { CardHolderBenefitsBlock } from '@app/teams/consumer/features/card-benefits/CardHolderBenefitsBlock';
import { useScheduledPayments } from '@app/teams/consumer/features/card-payment/requests';
import { OpenReplacementNotice } from '@app/teams/consumer/features/card-replacement/OpenReplacementNotice';
import { TransactionsBlock } from '@app/teams/consumer/features/card-transactions/parts/TransactionsBlock';
import { ConnectToMerchantsBlock } from '@app/teams/consumer/features/merchant-linking/ConnectToMerchantsBlock';
import { LoadingCardPage } from '@app/teams/consumer/parts/LoadingCardPage';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { InSightContext } from '@app/teams/platform/features/submission/in-sight';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { CARD_ACTIVATION_OFFERS_SCREEN_ID } from '@core/features/placements/screen-ids';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGetUserActionsQuery, useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { Box } from '@kit/styles/Box';
import { type ComponentType, use, useDeferredValue, useState } from 'react';
import { blocksOf, type CardBlockProps, type CardlessCardBlockType } from './blocks';
import { ActionTilesBlock } from './parts/ActionTilesBlock';
import { CardHolderActivationOffers } from './parts/CardHolderActivationOffers';
import { AuthorizedUserCardSummaryBlock, CardSummaryBlock } from './parts/CardSummaryBlock';
import { DoMoreBlock } from './parts/DoMoreBlock';
import { OnboardingActionsBlock, TransitionCardDetailsBlock } from './parts/setup-blocks';
import {
  CardProductHeader,
  CardRewardsBlock,
  OtherBenefitsBlock,
  ReferralBlock,
  RewardsTermsLink,
} from './parts/small-blocks';

/** About a screenful. The others are drawn after these. */
const FIRST_BLOCKS = 5;

const BLOCKS: Partial<Record<CardlessCardBlockType, ComponentType<CardBlockProps>>> = {
  CardProductHeader,
  OnboardingActionsBlock,
  TransitionCardDetailsBlock,
  CardSummaryBlock,
  AuthorizedUserCardSummaryBlock,
  ActionTilesBlock,
  TransactionsBlock: ({ card }) => <TransactionsBlock uuid={card.cardId} />,
  CardHolderActivationOffers,
  RewardsBlock: CardRewardsBlock,
  OtherBenefitsBlock,
  ConnectToMerchantsBlock: ({ card }) => <ConnectToMerchantsBlock cardId={card.cardId} />,
  CardHolderBenefitsBlock,
  RewardsTermsLink,
  ReferralBlock,
  DoMoreBlock,
};

const Block = withWidgetBoundary(({ type, ...props }: CardBlockProps & { type: CardlessCardBlockType }) => {
  const Content = BLOCKS[type];
  return Content ? <Content {...props} /> : null;
});

function Blocks({ card }: CardBlockProps) {
  const count = useDeferredValue(Number.POSITIVE_INFINITY, FIRST_BLOCKS);
  const offers = usePLXScreenPlacements(isAuthorizedUsersCard(card) ? undefined : CARD_ACTIVATION_OFFERS_SCREEN_ID);
  const [haveOffersLoaded, setHaveOffersLoaded] = useState(false);
  const hasOffers = Boolean(offers.data?.placements.length);
  // They and their footnotes would push away what stands below them.
  const areOffersAwaited = useBriefWait(offers.isLoading || (hasOffers && !haveOffersLoaded));
  const blocks = blocksOf(card).map((type) => (
    <Block key={type} type={type} card={card} onOffersLoaded={() => setHaveOffersLoaded(true)} />
  ));
  return (
    <>
      {blocks.slice(0, FIRST_BLOCKS)}
      <HeldBack isWaiting={areOffersAwaited} placeholder={<LoadingCardPage />} gap="between-xl">
        {blocks.slice(FIRST_BLOCKS, count)}
      </HeldBack>
    </>
  );
}

/** What brings rows of its own above “Freeze” and the others, which would move away from under the finger. */
function useIsSummaryLoading(cardId: string): boolean {
  const isOwner = useWallet().zelkCards.some((card) => card.uuid === cardId && !isAuthorizedUsersCard(card));
  const steps = useGetUserActionsQuery({ cardId }, { skip: !isOwner });
  const account = useCardAccount(cardId);
  const payments = useScheduledPayments(isOwner ? cardId : '');
  return useBriefWait(steps.isLoading || account.isLoading || payments.isLoading);
}

/** Everything about one Zelk Card, under its slide in the wallet. */
export default function CardPage({ cardId }: { cardId: string }) {
  const isInSight = use(InSightContext);
  const isSummaryLoading = useIsSummaryLoading(cardId);
  const query = useGetZelkCardQuery({ cardId }, { refetchOnFocus: true });
  // An authorized user's purchases change what is left of their limit.
  useRefetchOnReturn(query.refetch);
  return (
    <Box gap="between-xl">
      {/* Also without the card, which the service may no longer know once it's replaced. */}
      <OpenReplacementNotice cardId={cardId} />
      <QueryView query={query} errorTitle="We couldn’t load your card" loading={<LoadingCardPage />}>
        {(card) => (
          <HeldBack isWaiting={isSummaryLoading} placeholder={<LoadingCardPage />} gap="between-xl" testID="card-page">
            <InSightContext value={isInSight && !isSummaryLoading}>
              <Blocks card={card} />
            </InSightContext>
          </HeldBack>
        )}
      </QueryView>
    </Box>
  );
}
