/*
 * Links a card that the wallet already knows of but doesn't hold yet. The route's id picks the
 * card from the prefetched ones, and the hook that gets this card gives back the fields to ask
 * for, their state, the error and `linkCard`, which the form's submit and the button both call.
 * What is shown depends on the order of the checks: wallet error, missing card, linked card, then
 * the form.
 */
import { FormNotice } from '@app/shared/card-entry/FormNotice';
import { VaultForm } from '@app/shared/card-entry/VaultForm';
import { expirationDateSerializer } from '@app/shared/card-entry/vault-fields';
import { WalletNotLoaded } from '@app/shared/wallet/WalletNotLoaded';
import { InstantLinkTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { getMethodName } from '@core/features/wallet/method-names';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { formatAccountName, maskLastFour } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { BlockedCardField } from '../parts/BlockedCardField';
import { useInstantLink } from '../use-instant-link';

/** The details of a known card: what is on record stands there, the rest is asked for. */
function VerifyCardForm({
  lastFour,
  instantLink,
}: {
  lastFour: string;
  instantLink: ReturnType<typeof useInstantLink>;
}) {
  // A single field needs no explanation, so the hint appears from the second one on. The masked
  // number stands in only while the number itself isn't asked for.
  const { collector, fields, formState, updateFieldState, isAskedForNumber, isLoading, isChecked, error, linkCard } =
    instantLink;
  return (
    <Box gap="between-xl">
      {fields.length > 1 && <Secondary.Md role="status">We need a few more details to link this card.</Secondary.Md>}
      {!isAskedForNumber && <BlockedCardField label="Card number" value={maskLastFour(lastFour)} />}
      {collector && (
        <VaultForm
          collector={collector}
          fields={fields}
          formState={formState}
          onFieldChange={updateFieldState}
          onSubmit={() => void linkCard()}
          isChecked={isChecked}
          isDisabled={isLoading}
          expirationFormat={expirationDateSerializer}
        />
      )}
      {error && <FormNotice text={error} />}
    </Box>
  );
}

function InstantLink({ cardId }: { cardId?: string }) {
  const goBack = useNavigationGoBack();
  // Ids are compared as text, so '2151' from a link also finds the number 2151. A missing id
  // becomes 'undefined' and finds no ordinary id.
  const { preFetchedCreditCards, walletError } = useWallet();
  // Once it is linked, the card is no longer among those that wait.
  const waiting = preFetchedCreditCards.find(({ id }) => String(id) === String(cardId));
  const [known, setKnown] = useState(waiting);
  // Catches a card that turns up after the first render. Setting state while rendering makes React
  // render again at once, and the test for `known` keeps that from repeating.
  if (waiting && !known) setKnown(waiting);
  // The card found first wins, so a later change of the list neither swaps nor removes it.
  const card = known ?? waiting;
  const instantLink = useInstantLink(card);
  const isFound = card !== undefined;
  // Depends on whether a card is found, not on the card object, so a new object for the same card
  // doesn't send the event again.
  useEffect(() => {
    if (isFound)
      void trackEvent(InstantLinkTrackingEvents.INSTANT_LINK_SHEET_OPENED, { section: 'wallet-instant-link' });
  }, [isFound]);
  const { linkedCard, isLoading, linkCard } = instantLink;

  // An error matters only without a card: one that was found earlier can still be linked when a
  // later refresh fails.
  if (!card && walletError) return <WalletNotLoaded />;
  if (!card) {
    return (
      <MessagePage
        icon="credit-card-regular"
        title="This card is no longer available to link"
        text="It may already be in your wallet."
      >
        <Button content="Back to my wallet" size="large" behavior="fill" onPress={goBack} />
      </MessagePage>
    );
  }
  // Reached after linking only because `known` still holds the card. With `waiting` alone, the
  // page for a missing card would take the place of this one.
  if (linkedCard) {
    return (
      <MessagePage
        testID="card-linked"
        icon="check-circle-fill"
        title="Your card is linked"
        text={`${formatAccountName(linkedCard.name, linkedCard.lastFour)} is ready to use and earn points.`}
      >
        <Button content="Done" size="large" behavior="fill" onPress={goBack} />
      </MessagePage>
    );
  }
  return (
    <Page
      testID="instant-link"
      heading={`Link ${getMethodName(card)}`}
      description="We work with card networks to make it easy to securely link your cards to Zelk and start stacking rewards."
    >
      <VerifyCardForm lastFour={card.cardNumberLastFour} instantLink={instantLink} />
      <Button content="Link card" size="large" behavior="fill" isLoading={isLoading} onPress={() => void linkCard()} />
    </Page>
  );
}

export default function InstantLinkVerifyScreen({ route }: ScreenProps<'InstantLinkVerifyScreen'>) {
  const { loadingWallet } = useWallet();
  // Waits for the wallet, since an empty list during loading would look like a card that is no
  // longer available.
  return loadingWallet ? <ScreenLoading /> : <InstantLink cardId={route.params?.cardId} />;
}
