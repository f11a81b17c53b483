import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { diningApi } from '@core/features/dining/requests';
import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { openExternalLink } from '@core/services/links/open-link';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import { Svc } from '@core/services-query/svc';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** What is rated besides the visit as a whole. The values are the labels. */
export enum AdditionalRatingType {
  FOOD = 'Food',
  SERVICE = 'Service',
  ATMOSPHERE = 'Atmosphere',
}

type AdditionalRatings = Record<AdditionalRatingType, number>;

const STARS = [1, 2, 3, 4, 5];
const ASPECTS = Object.values(AdditionalRatingType);

interface StarButtonProps {
  num: number;
  /** The row's rating; 0 when there is none. */
  selectedNum: number;
  enabled?: boolean;
  setSelectedNum?: (num: number) => void;
  onPress?: () => void;
  size?: 'small' | 'medium' | 'large';
  /** What the row rates, for a screen reader. */
  subject?: string;
}

export function StarButton(props: StarButtonProps) {
  const { num, selectedNum, enabled = true, setSelectedNum, onPress, size = 'small', subject } = props;
  const isFilled = num <= selectedNum;
  if (isFilled && !enabled) {
    return (
      <View style={styles.fixed}>
        <Icon token="star-fill" size="content-sm" color="element/foreground/content/on-surface" />
      </View>
    );
  }
  return (
    <ButtonIcon
      icon={isFilled ? 'star-fill' : 'star-regular'}
      treatment="ghost"
      color={isFilled ? 'contrast' : 'secondary'}
      size={size}
      isDisabled={!enabled}
      // Five buttons with one name can't be told apart.
      accessibilityLabel={subject ? `${subject}: ${num} of 5 stars` : 'star button for rating'}
      accessibilityHint="star button"
      aria-pressed={num === selectedNum}
      onPress={() => {
        if (!setSelectedNum) return;
        setSelectedNum(num === selectedNum ? 0 : num);
        onPress?.();
      }}
    />
  );
}

interface StarsProps extends Pick<StarButtonProps, 'selectedNum' | 'setSelectedNum' | 'size'> {
  subject: string;
}

const Stars = (props: StarsProps) => (
  <View style={styles.stars}>
    {STARS.map((num) => (
      <StarButton key={num} num={num} {...props} />
    ))}
  </View>
);

const ratingApi = diningApi.injectEndpoints({
  endpoints: (build) => ({
    rateVisit: build.mutation<void, { visitId: string; rating: Record<string, number | string> }>({
      query: ({ visitId, rating }) => ({
        method: 'post',
        url: path`/pos/visits/${visitId}/rating`,
        auth: true,
        svc: Svc.Merchant,
        body: rating,
        ...retryOnce,
      }),
    }),
  }),
});

const NO_RATINGS = Object.fromEntries(ASPECTS.map((aspect) => [aspect, 0])) as AdditionalRatings;

/** The state of one rating. */
export function useGoogleReview() {
  const [selectedNum, setSelectedNum] = useState(0);
  const [additionalRatings, setAdditionalRatings] = useState(NO_RATINGS);
  const [ratingComplete, setRatingComplete] = useState(false);
  const appQztGoogleReview = useFeatureFlag('appQztGoogleReview');
  return {
    selectedNum,
    setSelectedNum,
    additionalRatings,
    setAdditionalRatings,
    ratingComplete,
    setRatingComplete,
    appQztGoogleReview,
  };
}

/** A visit's rating, from the first star until it is sent. */
export function useVisitRating(visitId = '') {
  const review = useGoogleReview();
  const { selectedNum, additionalRatings, ratingComplete, setRatingComplete } = review;
  const [comment, setComment] = useState('');
  const [rateVisit] = ratingApi.useRateVisitMutation();
  const { run, isRunning: isSending, error } = useInlineTask('We couldn’t send your rating. Please try again.');

  async function send() {
    const { Food: food, Service: service, Atmosphere: atmosphere } = additionalRatings;
    const rating = { overall: selectedNum, food, service, atmosphere, comment: comment.trim() };
    await rateVisit({ visitId, rating }).unwrap();
    setRatingComplete(true);
  }

  const isBegun = selectedNum > 0 && !ratingComplete;
  return { ...review, comment, setComment, isBegun, isSending, error, send: () => run(send) };
}

interface VisitRatingProps {
  rating: ReturnType<typeof useVisitRating>;
  merchantName: string;
}

/** The details follow once the member has given the visit stars. */
function Questions({ rating, merchantName }: VisitRatingProps) {
  const { selectedNum, additionalRatings, setAdditionalRatings } = rating;
  return (
    <Box gap="between-md">
      <SectionHeading title={`How was ${merchantName}?`} />
      <View style={styles.overall}>
        <Stars subject="Your visit" size="large" selectedNum={selectedNum} setSelectedNum={rating.setSelectedNum} />
      </View>
      {rating.isBegun && (
        <>
          <Secondary.Sm>Tell us more about your experience</Secondary.Sm>
          {ASPECTS.map((aspect) => (
            <View key={aspect} style={styles.aspect}>
              <Strong.Xxs style={styles.label}>{aspect}</Strong.Xxs>
              <Stars
                subject={aspect}
                selectedNum={additionalRatings[aspect]}
                setSelectedNum={(num) => setAdditionalRatings({ ...additionalRatings, [aspect]: num })}
              />
            </View>
          ))}
          <TextEntry
            label="Anything else? (optional)"
            multiline
            value={rating.comment}
            onChangeText={rating.setComment}
            maxLength={1000}
          />
        </>
      )}
    </Box>
  );
}

const REVIEWS = 'https://www.google.com/maps/search/?api=1&query=';

const RatingDone = ({ merchantName, hasReview }: { merchantName: string; hasReview: boolean }) => (
  <RowGroup title="Thanks for rating your visit">
    {hasReview ? (
      <LinkRow
        icon="star-regular"
        title="Review it on Google, too"
        note="It helps others find good places."
        isExternal
        onPress={() => void openExternalLink(REVIEWS + encodeURIComponent(merchantName))}
      />
    ) : (
      <Secondary.Sm style={styles.thanks}>{`We’ll share it with ${merchantName}.`}</Secondary.Sm>
    )}
  </RowGroup>
);

/** Asks how the visit was. */
export const VisitRating = (props: VisitRatingProps) => (
  <View>
    {/* The button that sends the rating is gone by then. */}
    <SpokenMessage text={props.rating.ratingComplete ? 'Rating sent' : undefined} />
    {props.rating.ratingComplete ? (
      <RatingDone merchantName={props.merchantName} hasReview={props.rating.appQztGoogleReview} />
    ) : (
      <Questions {...props} />
    )}
  </View>
);

const styles = StyleSheet.create({
  fixed: { minWidth: 32, alignItems: 'center' },
  stars: { flexDirection: 'row' },
  overall: { alignItems: 'center' },
  /** In large text, the stars move below. */
  aspect: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  label: { flexGrow: 1 },
  thanks: { paddingVertical: 16 },
});
