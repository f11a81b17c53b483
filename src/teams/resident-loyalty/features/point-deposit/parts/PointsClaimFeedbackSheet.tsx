import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { updatePopupCountConfig } from '@core/features/popup-count/requests';
import { usePopupCount } from '@core/features/popup-count/use-popup-count';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { sendDepositFeedback } from '../requests';

const POPUP = 'depositPointsFeedbackPopup';
const TITLE = 'How was your deposit?';

/** Members are asked once, and only after three payments. */
export function useDepositFeedbackEligibility(): boolean {
  const { popupCount, isFetched } = usePopupCount(POPUP);
  const { data, isLoading } = useGetPaymentHistoryQuery({});
  return isFetched && !isLoading && popupCount === 0 && (data?.payments.length ?? 0) >= 3;
}

export function PointsClaimFeedbackSheet({ depositId }: { depositId: string }) {
  const dispatch = useAppDispatch();
  const { ref, close } = useZelkSheet();
  const [rating, setRating] = useState(0);
  const [comment, setComment] = useState('');
  const [status, setStatus] = useState<'idle' | 'sending' | 'failed'>('idle');

  async function send() {
    setStatus('sending');
    const result = await dispatch(sendDepositFeedback({ depositId, rating, comment }));
    if ('error' in result) return setStatus('failed');
    close();
    showToast({ title: 'Thanks for your feedback!', type: 'positive' });
  }

  return (
    <SheetPartial
      ref={ref}
      index={0}
      accessibilityLabel={TITLE}
      onClosed={() => void dispatch(updatePopupCountConfig({ name: POPUP, count: 1 }))}
    >
      <Box gap="between-lg">
        <Heading.Md>{TITLE}</Heading.Md>
        <Secondary.Md>Rate it from 1 (hard) to 5 (easy).</Secondary.Md>
        <Box flexDirection="row" flexWrap="wrap" gap="between-md">
          {[1, 2, 3, 4, 5].map((value) => (
            <ChipFilter
              key={value}
              content={String(value)}
              hasX={false}
              isSelected={rating === value}
              onPress={() => setRating(value)}
            />
          ))}
        </Box>
        <TextEntry
          label="Anything we could do better?"
          multiline
          value={comment}
          onChangeText={setComment}
          maxLength={1000}
        />
        <ErrorText>{status === 'failed' ? 'We couldn’t send your feedback. Please try again.' : undefined}</ErrorText>
        <Button
          content="Submit"
          size="large"
          behavior="fill"
          offReason={rating === 0 && 'Choose a rating'}
          isLoading={status === 'sending'}
          onPress={send}
        />
      </Box>
    </SheetPartial>
  );
}
