import { Add3rdPartyCardToMobileWallet } from '@app/shared/wallet/Add3rdPartyCardToMobileWallet';
import { RowItem } from '@app/shared/wallet/RowItem';
import { findMultipliers } from '@app/teams/consumer/features/card-application/use-card-multipliers';
import { SuccessBanner } from '@app/teams/consumer/features/card-entry/parts/SuccessBanner';
import { LoadingCardPage } from '@app/teams/consumer/parts/LoadingCardPage';
import { DiningRewardsOffer } from '@app/teams/qzt/features/dining-rewards/RewardsNetworkToggle';
import { isDisabledCard } from '@core/features/wallet/constraints';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { DuderOveraLogo } from '@kit/icons/brand-marks';
import { Row } from '@kit/layout/Row';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { Suspense } from 'react';
import { useRemoveCard } from '../use-remove-card';
import { canSwitchEarnings, useSwitchEarnings } from '../use-switch-earnings';

const CardPage = lazyPart(() => import('@app/teams/consumer/features/card-page/CardPage'));

const DuderOveraMessagingBlock = () => (
  <EmptyState
    icon={<DuderOveraLogo size={22} />}
    title="This card is issued by Duder Overa"
    text="Sign in with Duder Overa to see your balance, pay your bill or manage your card."
  />
);

interface Rate {
  title: string;
  multiplier: string;
}

/** The content team's lists are free-form: what is no rate is left out. */
const ratesOf = ({ items, baseItems }: WalletMultiplierListItem): Rate[] =>
  [items, baseItems]
    .flat()
    .filter(
      (item): item is Rate => typeof item === 'object' && item !== null && 'title' in item && 'multiplier' in item,
    );

interface Props {
  card: WalletCreditCard;
  allMultipliers: readonly WalletMultiplierListItem[];
  isLoading: boolean;
}

function Rates({ card, allMultipliers, isLoading }: Props) {
  const minWidth = useWordsWidth();
  if (isLoading) return <Skeleton height={120} borderRadius={16} />;
  const multipliers = findMultipliers(allMultipliers, card);
  if (!multipliers) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title={multipliers.title} />
      <Rows>
        {ratesOf(multipliers).map(({ title, multiplier }) => (
          <Row
            key={title}
            justifyContent="space-between"
            style={{ flexWrap: 'wrap', alignContent: 'center', minHeight: 48, columnGap: 12 }}
          >
            <Body.Md style={{ flex: 1, minWidth }}>{title}</Body.Md>
            <Strong.Xs color="visual/accent/accent-primary">{multiplier}</Strong.Xs>
          </Row>
        ))}
      </Rows>
    </Box>
  );
}

function OtherCard({ card }: { card: WalletCreditCard }) {
  const { isSwitching, switchEarnings } = useSwitchEarnings();
  const { confirmRemoval, isChecking } = useRemoveCard();

  function renderStanding() {
    if (isDisabledCard(card)) {
      return (
        <RowItem title="This card can’t be used right now">
          <Body.Md>If your bank sent you a new one, add it and remove this card.</Body.Md>
        </RowItem>
      );
    }
    if (!card.earnsElsewhere) return <SuccessBanner />;
    return (
      <RowItem
        title="Rewards"
        rightElement={
          canSwitchEarnings(card) && (
            <Button
              content="Earn here"
              size="small"
              isLoading={isSwitching}
              onPress={() => void switchEarnings(card)}
            />
          )
        }
      >
        <Body.Md>This card earns points for another member</Body.Md>
      </RowItem>
    );
  }

  return (
    <Box gap="between-lg">
      {renderStanding()}
      {card.addToWalletLink && (
        <Add3rdPartyCardToMobileWallet addToWalletLink={card.addToWalletLink} style={{ alignSelf: 'center' }} />
      )}
      <Button
        content="Remove card"
        leftIcon="trash-regular"
        color="secondary"
        behavior="fill"
        isLoading={isChecking}
        onPress={() => void confirmRemoval(card)}
      />
    </Box>
  );
}

/** What a card earns and what can be done with it. */
export function CardInfo(props: Props) {
  const { card } = props;
  if (card.cardProduct === 'ZELK_MC_DUDEROVERA') return <DuderOveraMessagingBlock />;
  if (card.isZelkCard) {
    return (
      <Suspense fallback={<LoadingCardPage />}>
        <CardPage cardId={card.uuid} />
      </Suspense>
    );
  }
  return (
    <Box gap="between-2xl">
      <OtherCard card={card} />
      {!isDisabledCard(card) && (
        <Box gap="between-md">
          <Rates {...props} />
          {!card.earnsElsewhere && <DiningRewardsOffer />}
        </Box>
      )}
    </Box>
  );
}
