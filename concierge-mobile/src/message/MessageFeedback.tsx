import type { FeedbackRating } from '@core/features/concierge/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useClock } from '@core/services/time/use-time';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';
import { useConciergeClipboard, useConciergeToast } from '../provider/host-contexts';
import { useSubmitMessageFeedbackMutation } from '../service/conversations-api';
import type { ConciergeMessage } from '../types';
import { formatMessageTimestamp } from '../utilities/time';
import { removeMarkdown } from './remove-markdown';

const RATINGS = [
  { rating: 'positive', icon: 'thumbs-up', label: 'Good answer' },
  { rating: 'negative', icon: 'thumbs-down', label: 'Bad answer' },
] as const;

const GHOST = { treatment: 'ghost', color: 'harmony', size: 'small' } as const;

export function MessageFeedback({ message, conversationId }: { message: ConciergeMessage; conversationId: string }) {
  const [submit] = useSubmitMessageFeedbackMutation();
  const { copy } = useConciergeClipboard();
  const toast = useConciergeToast();

  async function rate(pressed: FeedbackRating) {
    const rating = message.feedback === pressed ? null : pressed;
    const { error } = await submit({ conversationId, messageId: message.id, rating });
    if (error) toast.show(getErrorMessage(error, 'We couldn’t save your feedback. Please try again.'), 'error');
    else if (rating) toast.show('Thanks for your feedback', 'success');
  }

  const copyAnswer = () =>
    copy?.(removeMarkdown(message.text)).then(
      () => toast.show('Copied', 'success'),
      () => toast.show('We couldn’t copy that.', 'error'),
    );

  const time = useClock(() => formatMessageTimestamp(message.timestamp));
  return (
    <View style={styles.row}>
      {RATINGS.map(({ rating, icon, label }) => {
        const isChosen = message.feedback === rating;
        return (
          <ButtonIcon
            {...GHOST}
            key={rating}
            icon={`${icon}-${isChosen ? 'fill' : 'regular'}`}
            accessibilityLabel={isChosen ? `${label}, selected` : label}
            onPress={() => void rate(rating)}
          />
        );
      })}
      {copy && (
        <ButtonIcon {...GHOST} icon="copy-regular" accessibilityLabel="Copy answer" onPress={() => void copyAnswer()} />
      )}
      <Secondary.Xs style={styles.time}>{time}</Secondary.Xs>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 2, marginLeft: -8, marginTop: -6 },
  time: { marginLeft: 6, flexShrink: 1 },
});
