import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { storeUserFeedback } from '@app/teams/platform/features/member-account/requests';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { StyleSheet, View } from 'react-native';

const RATINGS = [1, 2, 3, 4, 5];
const EMPTY = { rating: 0, message: '' };

export default function GiveFeedback() {
  const dispatch = useAppDispatch();
  const goBack = useLateGoBack();
  // Kept for whoever goes back to look something up.
  const { draft, save, clear } = useFormDraft<typeof EMPTY>('feedback');
  const { rating, message } = draft ?? EMPTY;
  const { isRunning: isSending, run } = useTask('We couldn’t send your feedback. Please try again.');

  const { error, setError } = useCheckoutError(undefined, { details: draft });

  async function send() {
    setError(undefined);
    const answer = await dispatch(storeUserFeedback({ rating, message: message.trim() }));
    if (storeUserFeedback.rejected.match(answer)) {
      const reason = getErrorMessage(answer.payload, 'We couldn’t send your feedback. Please try again.');
      setError(reason);
      showErrorBanner(reason);
      return;
    }
    clear();
    showToast({ title: 'Thank you. We read every word.', type: 'positive', animationType: 'TOP' });
    goBack();
  }

  return (
    <Page
      testID="give-feedback"
      heading="How are we doing?"
      description="Tell us what you love and what we could do better."
    >
      <View role="radiogroup" aria-label="Rating" style={styles.stars}>
        {RATINGS.map((stars) => (
          <PressTarget
            key={stars}
            role="radio"
            aria-checked={stars === rating}
            aria-label={`${stars} of 5`}
            onPress={() => save({ rating: stars, message })}
            style={styles.star}
          >
            <Icon
              token={stars <= rating ? 'star-fill' : 'star-regular'}
              size="content-lg"
              color={
                stars <= rating ? 'visual/accent/accent-primary' : 'element/foreground/content/on-surface-alternate'
              }
            />
          </PressTarget>
        ))}
      </View>
      <TextEntry
        label="What should we know?"
        value={message}
        onChangeText={(text) => save({ rating, message: text })}
        multiline
        numberOfLines={5}
        maxLength={2000}
        editable={!isSending}
      />
      <ErrorText isTriedAgain={isSending}>{error}</ErrorText>
      <Button
        content="Send"
        size="large"
        behavior="fill"
        offReason={rating === 0 && 'Choose a rating'}
        isLoading={isSending}
        onPress={() => void run(send)}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  stars: { flexDirection: 'row', gap: 4, marginLeft: -8 },
  star: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
