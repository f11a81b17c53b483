import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useIsCardFrozen } from '@app/shared/wallet/delinquency';
import { followNewCard } from '@app/teams/consumer/features/card-replacement/follow-new-card';
import { useReplaceCard } from '@app/teams/consumer/features/card-replacement/use-replace-card';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { delinquencyOf } from '@core/features/zelk-card/delinquency';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { CardDesign, CardReplacementReason } from '@core/features/zelk-card/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Row } from '@kit/layout/Row';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { FONT } from '@kit/tokens/typography';
import { askForMonoFont } from '@kit/typography/fonts';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { ZelkVgsModule } from '@platform/secure-reveal';
import { SecureLabel } from '@platform/secure-reveal/SecureLabel';
import { useState } from 'react';
import { useCardReveal } from '../use-card-reveal';

function SecureField({ label, ...field }: { label: string; cardRef: string; field: string; placeholder: string }) {
  const { color } = useZelkTheme().newTheme;
  askForMonoFont(FONT.monoRegular);
  return (
    <Box accessible gap="between-2xs">
      <Secondary.Xs>{label}</Secondary.Xs>
      <SecureLabel
        {...field}
        testID={`secure-${field.field}`}
        style={{
          color: color['element/foreground/content/on-surface'],
          fontFamily: FONT.monoRegular,
          fontSize: getAdjustedFontSize(20),
        }}
      />
    </Box>
  );
}

const copyNumber = (cardId: string) =>
  ZelkVgsModule.copyToClipboardForCard(cardId).then(
    () => showToast({ title: 'Card number copied', type: 'positive' }),
    () => showErrorBanner('We couldn’t copy your card number.'),
  );

const explain = (error: unknown) => getErrorMessage(error, "We're unable to regenerate your virtual card at this time");

function VirtualCard({ cardId }: { cardId: string }) {
  const { navigation } = useZelkNavigation();
  const [isConfirming, setIsConfirming] = useState(false);
  const { status, retry } = useCardReveal(cardId);
  const isFrozen = useIsCardFrozen(cardId);
  const showRefusal = useRefusalNotice();
  const { submit, refusal, isSubmitting, reset } = useReplaceCard(cardId);

  async function regenerate() {
    const result = await submit({
      cardId,
      reason: CardReplacementReason.OTHER,
      cardDesign: CardDesign.STANDARD_PACKAGING,
    });
    // Without a response, the number may be another one all the same.
    if (result.kind === 'unknown') retry();
    if (result.kind === 'refused') showRefusal('Your virtual card number is still the same', explain(result.error));
    if (result.kind !== 'accepted') return;
    setIsConfirming(false);
    showToast({ title: 'Your virtual card number has been regenerated', type: 'positive' });
    if (result.answer?.newCardId) followNewCard(navigation, cardId, result.answer.newCardId);
    else retry();
  }

  function askToRegenerate() {
    reset();
    setIsConfirming(true);
  }

  return (
    <Page
      heading="Your virtual card"
      description={
        isFrozen
          ? 'It’s frozen right now, so purchases will be declined.'
          : 'Use these details to pay online or over the phone.'
      }
      testID="card-number"
    >
      {status === 'failed' ? (
        <ErrorState title="We couldn’t show your card details" onRetry={retry} error={undefined} />
      ) : (
        <Card layout="dense" shadowMode="xSmallBottom">
          <Box gap="between-lg">
            <SecureField label="Card number" cardRef={cardId} field="number" placeholder="•••• •••• •••• ••••" />
            <Row style={{ flexWrap: 'wrap', columnGap: 40, rowGap: 16 }}>
              <SecureField label="Expires" cardRef={cardId} field="expiration" placeholder="••/••" />
              <SecureField label="CVC" cardRef={cardId} field="securityCode" placeholder="•••" />
            </Row>
            <Button
              content="Copy number"
              leftIcon="copy-regular"
              behavior="fill"
              isDisabled={status !== 'shown'}
              onPress={() => void copyNumber(cardId)}
            />
          </Box>
        </Card>
      )}
      <RowGroup>
        <LinkRow
          icon="arrows-clockwise-regular"
          title="Get a new number"
          note="If you think someone else has this one"
          onPress={askToRegenerate}
        />
      </RowGroup>
      <ConfirmDialog
        show={isConfirming}
        title="Get a new virtual number?"
        text="This number will stop working right away. You’ll need to update it wherever it’s saved."
        action={{ label: 'Regenerate number', isLoading: isSubmitting, onPress: () => void regenerate() }}
        error={refusal && explain(refusal)}
        onClose={() => setIsConfirming(false)}
      />
    </Page>
  );
}

export default function CardNumberScreen({ route }: ScreenProps<'CardNumberScreen'>) {
  const { cardId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const { disableViewCardNumber, showOverduePayment } = delinquencyOf(useCardAccount(cardId).currentData);
  if (!disableViewCardNumber) return <VirtualCard cardId={cardId} />;
  return (
    <Page heading="Your virtual card" testID="card-number">
      <EmptyState
        icon="lock-regular"
        title="Your card details are locked"
        text="You can see them again once your account is restored."
        // Whoever has paid what is overdue only has to wait.
        action={
          showOverduePayment
            ? { label: 'Make a payment', onPress: () => navigateTo('CardPaymentScreen', { cardId }) }
            : undefined
        }
      />
    </Page>
  );
}
