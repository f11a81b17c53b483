import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useTask } from '@app/shared/tasks/use-task';
import { ownValue } from '@core/services/utilities/own-value';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { getItineraryItemRecommendationState } from '@travel/trips/recommendations-groups';
import { type ItineraryItem, RecommendationReviewState } from '@travel/trips/types';
import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { useReview } from '../use-review';

const { USER_ACCEPTED, USER_REJECTED, USER_REVIEW } = RecommendationReviewState;

interface ReviewProps {
  item: ItineraryItem;
  /** What the buttons are about, for a screen reader. */
  name: string;
  reviews: ReturnType<typeof useReview>;
  size?: 'small' | 'large';
  onDecline: () => void;
  /** What comes after accepting. */
  next?: ReactNode;
}

/** Accept or decline; a decision can be taken back. */
export function ReviewButtons({ item, name, reviews, size = 'small', onDecline, next }: ReviewProps) {
  const state = getItineraryItemRecommendationState(item);
  const { pending, review } = reviews;
  const isSending = (wanted: RecommendationReviewState) => pending?.itemId === item.id && pending.state === wanted;
  const isBusy = pending !== undefined;
  if (state === USER_ACCEPTED || state === USER_REJECTED) {
    const undo = (
      <Button
        content={state === USER_ACCEPTED ? 'Undo' : 'Reconsider'}
        accessibilityLabel={`${state === USER_ACCEPTED ? 'Undo accepting' : 'Reconsider'} ${name}`}
        size={size}
        color="secondary"
        behavior="fill"
        style={styles.button}
        isLoading={isSending(USER_REVIEW)}
        isWaiting={isBusy && !isSending(USER_REVIEW)}
        onPress={() => void review(item, USER_REVIEW)}
      />
    );
    return (
      <View style={styles.buttons}>
        {undo}
        {state === USER_ACCEPTED && next}
      </View>
    );
  }
  return (
    <View style={styles.buttons}>
      <Button
        content="Decline"
        accessibilityLabel={`Decline ${name}`}
        size={size}
        color="secondary"
        style={styles.button}
        isLoading={isSending(USER_REJECTED)}
        isWaiting={isBusy && !isSending(USER_REJECTED)}
        onPress={onDecline}
      />
      <Button
        content="Accept"
        accessibilityLabel={`Accept ${name}`}
        size={size}
        style={styles.button}
        isLoading={isSending(USER_ACCEPTED)}
        isWaiting={isBusy && !isSending(USER_ACCEPTED)}
        onPress={() => void review(item, USER_ACCEPTED)}
      />
    </View>
  );
}

/** Has a screen reader say what a press has come to: the button is gone by then, and the badge is out of its way. */
export function SaidDecision({ item }: { item: ItineraryItem }) {
  const state = getItineraryItemRecommendationState(item);
  const decision = { [USER_ACCEPTED]: 'Accepted', [USER_REJECTED]: 'Declined' };
  return <SpokenMessage id={state} text={ownValue(decision, state) ?? 'Not decided yet'} />;
}

interface DeclineSheetProps {
  ref: RefObject<SheetHandle | null>;
  /** The idea to decline. Each has a note of its own. */
  itemId?: string;
  name: string;
  /** Returns whether the decision was recorded. */
  onDecline: (note?: string) => Promise<boolean>;
}

/** Asks what the advisor could do better. The note is optional. */
export function DeclineSheet({ ref, itemId, name, onDecline }: DeclineSheetProps) {
  const [note, setNote] = useState('');
  const [notedId, setNotedId] = useState(itemId);
  if (notedId !== itemId) {
    setNotedId(itemId);
    setNote('');
  }
  const { isRunning: isSending, run } = useTask();
  const close = () => ref.current?.close();

  async function decline() {
    const isDeclined = await onDecline(note.trim() || undefined);
    if (!isDeclined) return;
    setNote('');
    close();
  }

  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={`Decline ${name}`}
      head={<SheetCloseToolBar title="What would you change?" onClose={close} />}
      actionRails={
        <Box px="padding-4xl" py="padding-xl">
          <Button
            content="Decline"
            size="large"
            behavior="fill"
            isLoading={isSending}
            onPress={() => void run(decline)}
          />
        </Box>
      }
    >
      <Box gap="between-lg">
        <Secondary.Sm>Your advisor will look for something that suits you better than {name}.</Secondary.Sm>
        <TextEntry
          label="Note to your advisor (optional)"
          placeholder="Cheaper, closer to the center, with a pool…"
          multiline
          numberOfLines={4}
          maxLength={1000}
          editable={!isSending}
          value={note}
          onChangeText={setNote}
        />
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1 },
});
