/*
 * Offers a card form, a bank form or a switch between both, as the route's `scopes` decide. A card
 * goes from the form into the adding hook. If the hook then holds a card to verify, the
 * verification is shown and the form is hidden behind it. Both routes to an added card end in
 * `finishWithCard`. Bank sign-in waits for the refreshed wallet before it leaves, while the manual
 * bank form leaves at once or goes on to the verify options.
 */
import { useBankLink } from '@app/shared/bank-linking/use-bank-link';
import { FormNotice } from '@app/shared/card-entry/FormNotice';
import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { ManualBankForm } from '@app/teams/consumer/features/bank-linking/parts/ManualBankForm';
import { CardVerification } from '@app/teams/consumer/features/card-verification/CardVerification';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Page } from '@kit/screen/Page';
import { PageStart } from '@kit/screen/PageStart';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackIfFirstCard } from '../first-card';
import { CardForm } from '../parts/CardForm';
import { useAddCard } from '../use-add-card';

const KINDS = ['card', 'bank'] as const;
const TITLES = { card: 'Add a card', creditCard: 'Add a credit card', bank: 'Add a bank account' };
const TEXTS = {
  card: 'Pay with it in the app and earn points on your purchases.',
  bank: 'Sign in to pay right away, or enter the numbers from a check or your bank’s app.',
};

/** Adds a card or a bank account: whatever the payment in question accepts. */
export default function AddPaymentScreenV2({ route }: ScreenProps<'AddPaymentScreenV2'>) {
  const { scopes, startsWithScan } = route.params ?? {};
  const { navigation, navigateTo } = useZelkNavigation();
  const leave = useLateGoBack();
  const { creditCards, refetchZelkWallet } = useWallet();
  const { collector } = useVgsCollector('third-party-card');
  // Without scopes both kinds are taken. A list with only 'ACH' leaves the bank form, and an empty
  // list leaves neither.
  const takesBank = !scopes || scopes.includes('ACH');
  const takesCard = !scopes || scopes.some((scope) => scope.startsWith('THIRD_PARTY_'));
  // The comparison with false matters: without scopes the optional call gives undefined, which
  // must not count as credit only. A list with another THIRD_PARTY_ scope but no debit card one
  // gives the title "Add a credit card".
  const isCreditOnly = takesCard && scopes?.includes('THIRD_PARTY_DEBIT_CARD') === false;
  const [kind, setKind] = useState<(typeof KINDS)[number]>(takesCard ? 'card' : 'bank');

  // Starts the refresh without waiting for it, unlike `finishOnceListed`.
  function finish() {
    void refetchZelkWallet();
    leave();
  }
  /** The wallet or checkout that the member returns to must have what they added. */
  async function finishOnceListed() {
    await refetchZelkWallet();
    leave();
  }
  async function finishWithCard() {
    // Judged by the cards held before the refresh. A list that already had the new card in it
    // would hide that it is the first.
    trackIfFirstCard(creditCards);
    await finishOnceListed();
    showToast({ title: 'Your card has been added', type: 'positive', animationType: 'TOP' });
  }
  const { isLinking, openBankLink } = useBankLink({ onClose: finishOnceListed });
  const adding = useAddCard(collector, finishWithCard);
  const { cardToVerify, dropCardToVerify } = adding;
  // Serves as the card form's key. A higher number mounts a new form, which forgets the country
  // and the shown errors and, with `startsWithScan`, opens the scanner again. Merely closing the
  // verification leaves the number alone and so keeps the form.
  const [cardCount, setCardCount] = useState(1);

  function startWithAnotherCard() {
    setCardCount(cardCount + 1);
    dropCardToVerify();
  }

  // Stands below the hooks, because React needs the same hooks called in each render.
  if (!takesBank && !takesCard) {
    return (
      <Page testID="add-payment" title="Add a way to pay" leave="close">
        <EmptyState
          icon="credit-card-regular"
          title="You can’t add a card or bank account for this property"
          action={{ label: 'See other ways to pay', onPress: () => navigateTo('RentHome') }}
        />
      </Page>
    );
  }
  const form = (
    <Page
      testID="add-payment"
      heading={TITLES[kind === 'card' && isCreditOnly ? 'creditCard' : kind]}
      description={TEXTS[kind]}
      leave="close"
    >
      {takesBank && takesCard && (
        <ButtonSegmented
          choices={2}
          position={KINDS.indexOf(kind)}
          onPositionChange={(position) => setKind(KINDS[position] ?? 'card')}
          segmentContent={['Card', 'Bank account']}
          accessibilityLabel="Payment method type"
        />
      )}
      {/* Both stay mounted, so that looking at the other one costs nothing that was typed. */}
      {takesBank && (
        <Box gap="between-xl" style={kind !== 'bank' && styles.hidden}>
          <Button
            content="Sign in to your bank"
            leftIcon="bank-regular"
            color="secondary"
            behavior="fill"
            isLoading={isLinking}
            onPress={() => void openBankLink()}
          />
          <ManualBankForm
            onDone={finish}
            onVerify={(accountId, verificationStatus, canLinkInstantly) => {
              void refetchZelkWallet();
              // The member may have moved on while the account was being saved, and a replace
              // would then pull them to a screen they no longer expect. While the screen is in
              // front, replacing it means that going back doesn't return to the filled form.
              if (!navigation.isFocused()) return leave();
              navigation.replace('VerifyBankOptions', { accountId, verificationStatus, canLinkInstantly });
            }}
          />
        </Box>
      )}
      {takesCard && (
        <Box style={kind !== 'card' && styles.hidden}>
          {collector ? (
            <CardForm key={cardCount} collector={collector} adding={adding} startsWithScan={startsWithScan} />
          ) : (
            <FormNotice text="Cards can’t be added right now. Please try again later." />
          )}
        </Box>
      )}
    </Page>
  );
  // The form's View keeps its place among the children whether or not the verification is there,
  // so React keeps it mounted with its inputs. Returning one or the other instead would mount the
  // form anew after each check.
  return (
    <>
      {cardToVerify && (
        // Its steps take each other's place, while the form stays.
        <PageStart>
          <CardVerification
            card={cardToVerify}
            onSuccess={finishWithCard}
            onClose={dropCardToVerify}
            onUseAnother={startWithAnotherCard}
          />
        </PageStart>
      )}
      {/* Whoever closes the issuer's check finds what they typed. */}
      <View style={cardToVerify ? styles.hidden : styles.shown}>{form}</View>
    </>
  );
}

/**
 * `display: 'none'` takes a part out of the layout but leaves it mounted, with its state.
 */
const styles = StyleSheet.create({ hidden: { display: 'none' }, shown: { flex: 1 } });
