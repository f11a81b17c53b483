/*
 * Leads a member through activating a card, by tapping it on the phone or by entering its security
 * code. useCardActivation holds the step and does the work, and the screen picks a page for that
 * step. Before the step counts, the card's record is looked at: an active card gets the result
 * page and a missing one an empty state. Going back from a later step returns to the tap page, and
 * from there it leaves the screen.
 */
import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { VaultField } from '@app/shared/card-entry/VaultField';
import { VAULT_FIELDS } from '@app/shared/card-entry/vault-fields';
import { useIsCardFrozen } from '@app/shared/wallet/delinquency';
import { CardTapListeningView } from '@app/teams/platform/features/card-tap/CardTapListeningView';
import { CardTapPlacementBackground } from '@app/teams/platform/features/card-tap/CardTapPlacementBackground';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useCardActivation } from '../use-card-activation';

/**
 * The spread comes first, so that name and placeholder replace those of the shared field. The name
 * 'cvc' is also the one by which the tests fill the field.
 */
const CVC_FIELD = { ...VAULT_FIELDS.cvv, name: 'cvc', placeholder: 'CVC' };

/**
 * Takes the security code without holding it: the form reads from the field whether it is valid,
 * and hands the collector to the hook for sending. Without a collector there is no field, and the
 * button gives the reason and points to tapping.
 */
function SecurityCodeForm({
  activation,
  onBackPress,
}: {
  activation: ReturnType<typeof useCardActivation>;
  onBackPress: () => void;
}) {
  const { collector } = useVgsCollector('zelk-card');
  // Starts as false, so neither the button nor the keyboard can submit before the field has
  // reported a complete code.
  const [isValid, setIsValid] = useState(false);
  // A failure fills either codeError, shown at the field, or refusal, shown above the button, but
  // not both.
  const { codeError, refusal, forgetWrongCode, isLoading, submitSecurityCode } = activation;
  return (
    <Page
      heading="Enter your CVC"
      description="It’s the three digits on the back of your new card."
      onLeave={onBackPress}
      testID="activate-by-code"
      footer={
        <>
          <ErrorText isTriedAgain={isLoading}>{refusal}</ErrorText>
          <Button
            content="Activate card"
            size="large"
            behavior="fill"
            offReason={
              collector
                ? !isValid && 'Enter the 3 digits'
                : 'We can’t take your code right now. Please tap your card instead.'
            }
            isLoading={isLoading}
            onPress={() => collector && void submitSecurityCode(collector)}
          />
        </>
      }
    >
      {collector && (
        <VaultField
          collector={collector}
          field={CVC_FIELD}
          onSubmit={isValid ? () => void submitSecurityCode(collector) : undefined}
          error={codeError}
          onStateChange={(state) => {
            setIsValid(state.isValid);
            // A message about a wrong code stays until the code becomes incomplete. After a
            // refused '123', deleting one digit clears it, and typing another doesn't bring it
            // back.
            if (!state.isValid) forgetWrongCode();
          }}
        />
      )}
    </Page>
  );
}

export default function ConfirmCardScreen({ route }: ScreenProps<'ConfirmCard'>) {
  const leave = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();
  const activation = useCardActivation(route.params.cardId);
  // This id can differ from the route's: after a tap the hook takes over the id that the service
  // answered. The frozen state and the record below are read for it.
  const { cardId, step, scan, isActivatingByTap, enterSecurityCode, restart } = activation;
  const isFrozen = useIsCardFrozen(cardId);
  // An old link may open it for a card that was activated long ago. Read anew, since one may have been replaced elsewhere.
  const { currentData: card, error } = useGetZelkCardQuery({ cardId }, { refetchOnMountOrArgChange: true });
  // The step covers an activation that has just succeeded here, even if the record can't be read
  // again. The record covers a card that was already active when the screen opened.
  const isActive = card?.isActivated || step === 'activated';
  // The tap page is the first step, so there is nothing to return to but the screen before. From
  // the other steps, restart also stops the reader.
  const onBackPress = step === 'nfc-ready' ? leave : restart;
  // The system's back button and gesture do the same as the header's.
  useStepBack(step !== 'nfc-ready' && !isActive, restart);

  if (isActive)
    return (
      <ResultPage
        status="success"
        title="Your card is active"
        text={
          isFrozen
            ? 'It’s frozen right now, so purchases will be declined.'
            : 'It’s ready to use anywhere Mastercard is accepted.'
        }
        onDone={leave}
      />
    );
  // Other failures of this read fall through to the steps below, because a card can be activated
  // without its record being on display.
  if (!card && isNotFound(error))
    return (
      <Page title="Activate your card">
        <EmptyState
          icon="credit-card-regular"
          title="We couldn’t find this card"
          text="If it was replaced, you can activate the new one in your wallet."
          action={{ label: 'Open your wallet', onPress: () => navigateTo('WalletHome', { screen: TabNames.WALLET }) }}
        />
      </Page>
    );
  if (step === 'cvv-input') return <SecurityCodeForm activation={activation} onBackPress={onBackPress} />;
  // What remains here is 'nfc-scanning' and 'activating', since 'activated' has returned above.
  // Both share the listening view, and the second shows it as verifying.
  if (step !== 'nfc-ready') return <CardTapListeningView onCancel={onBackPress} verifying={step === 'activating'} />;
  return (
    <Page
      heading="Activate your card"
      description="Hold your new card against the back of your phone."
      onLeave={onBackPress}
      testID="activate-card"
      footer={
        <>
          <ErrorText>{activation.refusal}</ErrorText>
          <Button
            content="Tap to activate"
            size="large"
            behavior="fill"
            isLoading={isActivatingByTap}
            onPress={() => void scan()}
          />
          <Button
            content="Enter CVC instead"
            size="large"
            behavior="fill"
            treatment="ghost"
            onPress={enterSecurityCode}
          />
        </>
      }
    >
      <Box flex={1} alignItems="center" justifyContent="center">
        <CardTapPlacementBackground>
          <Icon token="contactless-payment-regular" size="content-4xl" />
        </CardTapPlacementBackground>
      </Box>
    </Page>
  );
}
