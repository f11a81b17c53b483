import { shareLink } from '@app/shared/links/share-link';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { reportError } from '@core/services/errors/report-error';
import { toCurrency } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { showToast } from '@kit/toasts/show-toast';
import { copyText } from '@platform/clipboard';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { GiftCardTrackingEvents } from '../events';
import { useClaimGiftCardMutation, useMarkGiftCardAsSpentMutation } from '../requests';
import type { OwnedGiftCardRecord } from '../types';

interface ModalProps {
  card: OwnedGiftCardRecord;
  show: boolean;
  onClose: () => void;
}

function useCardAction(
  [send]: ReturnType<typeof useMarkGiftCardAsSpentMutation>,
  { cardId }: OwnedGiftCardRecord,
  texts: { done: string; failed: string; code: string },
  onClose: () => void,
) {
  const { run, isRunning, error, clearError } = useInlineTask(texts.failed);
  async function perform() {
    const result = await send(cardId);
    if (result.error) {
      const metadata = { errorMessage: getErrorMessage(result.error, texts.failed) };
      trackEvent(ZelkEventType.ERROR, { code: texts.code, metadata }).catch(reportError);
      throw result.error;
    }
    onClose();
    showToast({ title: texts.done, type: 'positive' });
  }
  return {
    isLoading: isRunning,
    onPress: () => void run(perform),
    error,
    close: () => {
      clearError();
      onClose();
    },
  };
}

export function MarkAsSpentModal({ card, show, onClose }: ModalProps) {
  const { error, close, ...action } = useCardAction(
    useMarkGiftCardAsSpentMutation(),
    card,
    {
      done: 'Moved to your spent cards',
      failed: 'We couldn’t update this card. Please try again.',
      code: GiftCardTrackingEvents.GIFT_CARD_MARK_AS_SPENT_ERROR,
    },
    onClose,
  );
  return (
    <ConfirmDialog
      show={show}
      title="Used it all up?"
      text="We’ll move this card to your spent cards. You can still see its number there."
      action={{ label: 'Move to spent', ...action }}
      error={error}
      onClose={close}
    />
  );
}

/** Takes back a gift that the friend hasn't opened. */
export function ClaimGiftCardModal({ card, show, onClose }: ModalProps) {
  const { error, close, ...action } = useCardAction(
    useClaimGiftCardMutation(),
    card,
    {
      done: 'This card is yours now',
      failed: 'We couldn’t take back this card. Please try again.',
      code: GiftCardTrackingEvents.GIFT_CARD_CLAIM_ERROR,
    },
    onClose,
  );
  return (
    <ConfirmDialog
      show={show}
      title="Keep this card for yourself?"
      text="The link you shared will stop working, and the card will be ready for you to use."
      action={{ label: 'Keep the card', ...action }}
      error={error}
      onClose={close}
    />
  );
}

async function shareGift({ brandName, valueDollars, giftLink = '' }: OwnedGiftCardRecord) {
  const link = resolveServiceUrl(giftLink);
  const text = `I got you a gift card: ${toCurrency(valueDollars, { round: true })} for ${brandName}. Open it here: ${link}`;
  await shareLink({ title: `${brandName} gift card`, text });
}

const copyLink = ({ giftLink = '' }: OwnedGiftCardRecord) =>
  copyText(resolveServiceUrl(giftLink)).then(
    () => showToast({ title: 'Gift link copied', type: 'positive' }),
    () => showToast({ title: 'We couldn’t copy the link', type: 'negative' }),
  );

export type CardQuestion = 'markAsSpent' | 'takeBack';

interface CtaProps {
  card: OwnedGiftCardRecord;
  onAsk: (question: CardQuestion) => void;
}

/** What can be done with a card that is neither spent nor opened by a friend. */
export function OwnedGiftCardCTA({ card, onAsk }: CtaProps) {
  if (card.isSent) {
    return (
      <>
        <Button
          content="Share gift"
          leftIcon="share-regular"
          size="large"
          behavior="fill"
          offReason={!card.giftLink && 'Your gift’s link isn’t ready yet'}
          onPress={() => void shareGift(card)}
        />
        {card.giftLink && (
          <Button content="Copy link" color="secondary" behavior="fill" onPress={() => void copyLink(card)} />
        )}
        <Button content="Keep it for myself" treatment="ghost" behavior="fill" onPress={() => onAsk('takeBack')} />
      </>
    );
  }
  return (
    <Button
      content="Mark as spent"
      color="secondary"
      size="large"
      behavior="fill"
      onPress={() => onAsk('markAsSpent')}
    />
  );
}
