import { CardBrandIcon } from '@app/shared/wallet/CardBrandIcon';
import { useAmexCards } from '@app/teams/consumer/parts/amex-cards';
import { getMethodName } from '@core/features/wallet/method-names';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { maskLastFour } from '@core/services/format/account-number';
import type { ParamsOf } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { OnboardingTabEvents, trackOnboarding } from '../events';
import { supportedOnboardingStepActionTypes } from '../steps';
import { AddAnotherCardCell } from './AddAnotherCardCell';
import { StepAction } from './StepAction';

export const MethodExplainer =
  'We work with card networks to make it easy to securely link your cards to Zelk and start stacking rewards.';

const { CARD_LINKING } = supportedOnboardingStepActionTypes;

function KnownCard({ card, onLink }: { card: WalletCreditCard; onLink: () => void }) {
  const name = getMethodName(card);
  return (
    <Card layout="dense" behavior="fill-vertical" shadowMode="xSmallBottom" style={styles.known}>
      <View style={styles.content}>
        <CardBrandIcon brand={card.brand} />
        <View>
          <Label.Md>{name}</Label.Md>
          <Secondary.Xs mode="mono">{maskLastFour(card.cardNumberLastFour)}</Secondary.Xs>
        </View>
        <Button content="Link" size="small" accessibilityLabel={`Link ${name}`} onPress={onLink} />
      </View>
    </Card>
  );
}

/** Cards that the card networks know to be the member's come first: linking one takes a code. */
export function CardLinkingStep() {
  const { navigateTo } = useZelkNavigation();
  const { preFetchedCreditCards, loadingWallet } = useWallet();
  const { filterDuplicateAmex, applyAmexAlias } = useAmexCards();
  const cards = filterDuplicateAmex(preFetchedCreditCards).map(applyAmexAlias);
  const count = cards.length;

  useEffect(() => {
    if (count > 0) trackOnboarding(OnboardingTabEvents.LOADED_INSTANT_LINK_CARDS, { count });
  }, [count]);

  function open(screen: 'AddPaymentScreenV2' | 'InstantLinkVerifyScreen', params?: ParamsOf<typeof screen>) {
    trackOnboarding(OnboardingTabEvents.CLICK_ONBOARDING_CTA, { actionType: CARD_LINKING });
    navigateTo(screen, params);
  }

  if (loadingWallet) return <Skeleton height={180} borderRadius={12} />;
  if (count === 0) {
    return (
      <StepAction
        actionType={CARD_LINKING}
        text="Pay with a linked card like you normally would and earn points at nearby spots."
        label="Add a card"
        screen="AddPaymentScreenV2"
      />
    );
  }
  return (
    <>
      <Secondary.Sm>{MethodExplainer}</Secondary.Sm>
      <HorizontalScroller style={styles.scroller} contentContainerStyle={styles.cards}>
        {cards.map((card) => (
          <KnownCard
            key={card.id}
            card={card}
            onLink={() => open('InstantLinkVerifyScreen', { cardId: String(card.id) })}
          />
        ))}
        <View style={styles.known}>
          <AddAnotherCardCell onPress={() => open('AddPaymentScreenV2')} />
        </View>
      </HorizontalScroller>
    </>
  );
}

const styles = StyleSheet.create({
  /** The cards leave at the edge of the card around them. */
  scroller: { marginHorizontal: -16 },
  cards: { gap: 12, alignItems: 'stretch', paddingBottom: 4, paddingHorizontal: 16 },
  known: { width: 184 },
  content: { flex: 1, gap: 12, alignItems: 'flex-start', justifyContent: 'space-between' },
});
