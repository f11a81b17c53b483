import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import {
  useGetOwnReviewQuery,
  useGetResidentReviewQuery,
  useSubmitReviewMutation,
} from '@core/features/property-reviews/requests';
import type { PropertyReview } from '@core/features/property-reviews/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { ErrorText } from '@kit/screen/ErrorText';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { Heading, Paragraph } from '@kit/typography/families';
import { skipToken } from '@reduxjs/toolkit/query';
import { type ReactNode, useRef } from 'react';
import { ActivityIndicator, StyleSheet, type TextInputInstance } from 'react-native';
import { useHomeForm } from '../../../parts/use-home-form';
import { getSuggestionPreview, MAX_RESPONSE_LENGTH } from '../rules';
import { StarIcons } from './StarIcons';

const FOCUS_DELAY_MS = 100;

const Cover = ({ children }: { children: ReactNode }) => (
  <Box
    bg="element/background/container"
    borderColor="element/foreground/contour/outline-alternate"
    radius="radius-lg"
    style={styles.cover}
  >
    {children}
  </Box>
);

export const UserReviewSubmissionBoxLoading = () => (
  <Cover>
    <ActivityIndicator size="large" aria-label="Loading your review" />
  </Cover>
);

export const UserReviewSubmissionBoxError = ({ onRetry }: { onRetry: () => void }) => (
  <Cover>
    <Paragraph.Md style={styles.error}>
      There was an error fetching your data. Please{' '}
      <Paragraph.Md role="link" underline onPress={onRetry}>
        try again
      </Paragraph.Md>
    </Paragraph.Md>
  </Cover>
);

interface ResponseAreaProps {
  editedResponse: string;
  suggestions: string[];
  onResponseChange: (response: string) => void;
}

/** The suggestions show only while the field is empty, so that none overwrites what the member wrote. */
export function ResponseArea({ editedResponse, suggestions, onResponseChange }: ResponseAreaProps) {
  const field = useRef<TextInputInstance>(null);
  function pick(suggestion: string) {
    onResponseChange(suggestion.slice(0, MAX_RESPONSE_LENGTH));
    setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
  }
  return (
    <>
      <TextEntry
        ref={field}
        label="Your review (optional)"
        multiline
        maxLength={MAX_RESPONSE_LENGTH}
        value={editedResponse}
        onChangeText={onResponseChange}
      />
      {editedResponse === '' && (
        <HorizontalScroller>
          <Box flexDirection="row" gap="between-sm">
            {suggestions.map((suggestion) => (
              <ChipAssist
                key={suggestion}
                content={getSuggestionPreview(suggestion)}
                onPress={() => pick(suggestion)}
              />
            ))}
          </Box>
        </HorizontalScroller>
      )}
    </>
  );
}

interface BoxProps {
  propertyUuid: string;
  saved?: PropertyReview;
  suggestions: string[];
}

function ReviewBox({ propertyUuid, saved: loaded, suggestions }: BoxProps) {
  const [submitReview, { isLoading, error, data, reset }] = useSubmitReviewMutation();
  // They may look up another page of their home while they write.
  const [draft, setDraft] = useHomeForm<{ rating: number; text: string } | undefined>('property_review', undefined);
  const showRefusal = useRefusalNotice();
  const saved = data ?? loaded;

  async function post() {
    if (!draft) return;
    const result = await submitReview({ propertyUuid, rating: draft.rating, text: draft.text.trim() });
    if (result.error) {
      showRefusal('We couldn’t post your review', getErrorMessage(result.error));
      return;
    }
    // What the member changed in the meantime stays, to be posted next.
    setDraft((current) => (current === draft ? undefined : current));
    showToast({ title: 'Thanks for your review', type: 'positive' });
  }

  function cancel() {
    setDraft(undefined);
    // Or the reason would stand under the next one.
    if (error) reset();
  }

  return (
    <Card layout="dense">
      <Box gap="between-md">
        <Heading.Sm>{saved ? 'Your review' : 'How do you like living here?'}</Heading.Sm>
        <StarIcons
          noMargin
          score={draft?.rating ?? saved?.rating}
          onRate={(rating) => setDraft({ rating, text: draft?.text ?? saved?.text ?? '' })}
        />
        {draft && (
          <>
            <ResponseArea
              editedResponse={draft.text}
              suggestions={suggestions}
              onResponseChange={(text) => setDraft({ ...draft, text })}
            />
            <ErrorText>{error && getErrorMessage(error, 'We couldn’t post your review. Please try again.')}</ErrorText>
            <ButtonRow>
              <Button content="Cancel" color="secondary" behavior="fill" isDisabled={isLoading} onPress={cancel} />
              <Button content="Post review" behavior="fill" isLoading={isLoading} onPress={() => void post()} />
            </ButtonRow>
          </>
        )}
        {!draft && saved && (
          <>
            <Paragraph.Md color={SECONDARY_COLOR}>{saved.text}</Paragraph.Md>
            <Button content="Edit review" color="secondary" behavior="fill" onPress={() => setDraft(saved)} />
          </>
        )}
      </Box>
    </Card>
  );
}

/** The member's own rating and review of their property. */
export function UserReviewSubmission({ propertyUuid }: { propertyUuid: string }) {
  const own = useGetOwnReviewQuery(propertyUuid);
  const reviewId = own.currentData?.reviewId;
  const review = useGetResidentReviewQuery(reviewId ?? skipToken);
  if (own.currentData && (!reviewId || review.currentData)) {
    return (
      <ReviewBox propertyUuid={propertyUuid} saved={review.currentData} suggestions={own.currentData.suggestions} />
    );
  }
  const failed = [own, review].find(({ isError }) => isError);
  return failed ? (
    <UserReviewSubmissionBoxError onRetry={() => void failed.refetch()} />
  ) : (
    <UserReviewSubmissionBoxLoading />
  );
}

const styles = StyleSheet.create({
  cover: { minHeight: 112, alignItems: 'center', justifyContent: 'center', padding: 16, borderWidth: 1 },
  error: { maxWidth: 280, textAlign: 'center' },
});
