import { HelpRow } from '@app/shared/links/HelpRow';
import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { FallbackScreen } from '@app/teams/platform/features/error-boundaries/FallbackScreen';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GiftCardInstructions } from '../parts/AboutGiftCard';
import { GiftCardDetails } from '../parts/GiftCardDetails';
import { type CardQuestion, ClaimGiftCardModal, MarkAsSpentModal, OwnedGiftCardCTA } from '../parts/owned-card-actions';
import { useGetGiftCardQuery } from '../requests';
import { isGiftOpened } from '../rules';

type Params = ScreenProps<'OwnedGiftCard'>['route']['params'];

export const LoadingCardScreen = () => (
  <LoadingState label="Loading your gift card">
    <Skeleton height={175} borderRadius={20} />
    <Skeleton width={120} height={42} />
    <Skeleton height={200} borderRadius={16} />
  </LoadingState>
);

const PurchaseReceipt = ({ isGift, cost }: { isGift?: boolean; cost?: string }) => (
  <Box
    role="status"
    bg="validation/background/success-container"
    radius="radius-lg"
    p="padding-3xl"
    style={styles.receipt}
  >
    <Icon token="check-circle-fill" color="validation/foreground/content/success" />
    <View style={styles.grow}>
      <Strong.Xs>{isGift ? 'Your gift is ready to send' : 'Your card is ready'}</Strong.Xs>
      {cost && <Secondary.Sm>You paid {cost}</Secondary.Sm>}
    </View>
  </Box>
);

function OwnedCard({ cardId, isFromCheckout, redemptionCost }: Params) {
  const { navigateTo } = useZelkNavigation();
  const query = useGetGiftCardQuery(cardId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const card = query.currentData;
  const [question, setQuestion] = useState<CardQuestion>();
  const close = () => setQuestion(undefined);
  const isMissing = isNotFound(query.error);
  // A gift in a state that this version doesn't know can still be sent.
  const isOver = card?.status === 'SPENT' || (card?.isSent && isGiftOpened(card) === true);
  return (
    <Page
      title={card?.brandName ?? 'Gift card'}
      testID="owned-gift-card"
      onRefresh={query.refetch}
      footer={card && !isOver && <OwnedGiftCardCTA card={card} onAsk={setQuestion} />}
    >
      {isMissing && (
        <EmptyState
          icon="gift-cards-regular"
          title="We couldn’t find this gift card"
          text="It may belong to another account."
          action={{ label: 'See your gift cards', onPress: () => navigateTo('YourGiftCards') }}
        />
      )}
      {/* It is bought, also if it can’t be loaded yet. */}
      {isFromCheckout && !isMissing && !isOver && (card || query.error) && (
        <PurchaseReceipt isGift={card?.isSent} cost={redemptionCost} />
      )}
      {!isMissing && (
        <QueryView query={query} errorTitle="We couldn’t load this gift card" loading={<LoadingCardScreen />}>
          {(loaded) => (
            <>
              <GiftCardDetails card={loaded} />
              {!loaded.isSent && <GiftCardInstructions brandId={loaded.brandId} />}
              <HelpRow subject="gift card" />
              {/* Not in the footer: it goes when a friend opens the gift, and the answer must stay. */}
              <MarkAsSpentModal card={loaded} show={question === 'markAsSpent'} onClose={close} />
              <ClaimGiftCardModal card={loaded} show={question === 'takeBack'} onClose={close} />
            </>
          )}
        </QueryView>
      )}
    </Page>
  );
}

const Fallback = () => <FallbackScreen screen="OwnedGiftCard" />;

export default function OwnedGiftCardScreen({ route }: ScreenProps<'OwnedGiftCard'>) {
  return (
    <ErrorBoundary source="owned-gift-card" FallbackComponent={Fallback}>
      <OwnedCard key={route.params.cardId} {...route.params} />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  receipt: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
});
