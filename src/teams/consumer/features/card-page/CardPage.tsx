import { CardHolderBenefitsBlock } from '@app/teams/consumer/features/card-benefits/CardHolderBenefitsBlock';
import { OpenReplacementNotice } from '@app/teams/consumer/features/card-replacement/OpenReplacementNotice';
import { TransactionsBlock } from '@app/teams/consumer/features/card-transactions/parts/TransactionsBlock';
import { ConnectToMerchantsBlock } from '@app/teams/consumer/features/merchant-linking/ConnectToMerchantsBlock';
import { LoadingCardPage } from '@app/teams/consumer/parts/LoadingCardPage';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { QueryView } from '@kit/screen/QueryView';
import { Box } from '@kit/styles/Box';
import { type ComponentType, useDeferredValue } from 'react';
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

const Block = withWidgetBoundary(({ type, card }: CardBlockProps & { type: CardlessCardBlockType }) => {
  const Content = BLOCKS[type];
  return Content ? <Content card={card} /> : null;
});

function Blocks({ card }: CardBlockProps) {
  const count = useDeferredValue(Number.POSITIVE_INFINITY, FIRST_BLOCKS);
  return (
    <Box gap="between-xl" testID="card-page">
      {blocksOf(card)
        .slice(0, count)
        .map((type) => (
          <Block key={type} type={type} card={card} />
        ))}
    </Box>
  );
}

/** Everything about one Zelk Card, under its slide in the wallet. */
export default function CardPage({ cardId }: { cardId: string }) {
  const query = useGetZelkCardQuery({ cardId }, { refetchOnFocus: true });
  // An authorized user's purchases change what is left of their limit.
  useRefetchOnReturn(query.refetch);
  return (
    <Box gap="between-xl">
      {/* Also without the card, which the service may no longer know once it's replaced. */}
      <OpenReplacementNotice cardId={cardId} />
      <QueryView query={query} errorTitle="We couldn’t load your card" loading={<LoadingCardPage />}>
        {(card) => <Blocks card={card} />}
      </QueryView>
    </Box>
  );
}
