import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { LineChart } from '@kit/charts/LineChart';
import { ProgressRing } from '@kit/charts/Ring';
import { Badge } from '@kit/controls/badges/Badge';
import { RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading, Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import { View } from 'react-native';
import { CollapsibleItem } from '../../rent-reporting/parts/CollapsibleItem';
import { CreditBoostTrackingEvents } from '../events';
import { useGetCreditScoreQuery } from '../hooks';
import type { CreditReport } from '../requests';
import { RATING_BANDS, ratingName, ratingOf, type ScoreRating, ScoreRatings, sortScores } from '../rules';
import { CreditScoreBlock } from './CreditScoreBlock';

/** What “Exceptional” takes at the usual text size. */
const NAME_WIDTH = 78;

function RatingRow({ rating, isMembers }: { rating: ScoreRating; isMembers: boolean }) {
  const { range, color, progress } = RATING_BANDS[rating];
  const Name = isMembers ? Strong.Sm : Label.Md;
  const minWidth = NAME_WIDTH * useTextScale();
  return (
    <Box
      accessible
      flexDirection="row"
      flexWrap="wrap"
      alignItems="center"
      gap="between-lg"
      p="padding-md"
      radius="radius-md"
      bg={isMembers ? 'element/background/section' : undefined}
    >
      <View aria-hidden>
        <ProgressRing size={56} thickness={6.5} progress={progress} color={color} accessibilityLabel={range} />
      </View>
      <Box flex={1} style={{ minWidth }}>
        <Name color={color}>{ratingName(rating)}</Name>
        <Secondary.Sm>{range}</Secondary.Sm>
      </Box>
      {isMembers && (
        <View>
          <Badge size="XS" color="success" content="Your score" />
        </View>
      )}
    </Box>
  );
}

const CreditRecommendationItem = (props: { title: string; description: string; bottomBorder: boolean }) => (
  <CollapsibleItem
    title={props.title}
    bodyText={props.description}
    showTopBorder={false}
    showBottomBorder={props.bottomBorder}
    onOpen={() => void trackButtonClick(CreditBoostTrackingEvents.EXPAND_CREDIT_RECOMMENDATION_ITEM)}
  />
);

const RecommendationsBlock = ({ reasons }: { reasons: NonNullable<CreditReport['negativeReasonCodes']> }) => (
  <RowGroup title="Ways to improve">
    <View>
      {reasons.map(({ actionCategory, externalMessage }, index) => (
        <CreditRecommendationItem
          key={externalMessage}
          title={actionCategory}
          description={externalMessage}
          bottomBorder={index < reasons.length - 1}
        />
      ))}
    </View>
  </RowGroup>
);

/** The score and its trend, with the bureau's advice. `creditOnly` shows the rating bands in place of the trend. */
export function CreditScore({ creditOnly = false }: { creditOnly?: boolean }) {
  const { currentData, isDisabled } = useGetCreditScoreQuery();
  const { score, negativeReasonCodes = [], ...report } = (!isDisabled && currentData) || {};
  // A score of 0 stands for none.
  const membersRating = score ? ratingOf(score) : undefined;
  const history = sortScores(report.history ?? []);
  return (
    <>
      <CreditScoreBlock hasLink={!creditOnly} />
      {!creditOnly && history.length > 1 && (
        <Card layout="dense">
          <Heading.Xs>Your score over time</Heading.Xs>
          <LineChart
            accessibilityLabel="Credit score history"
            labels={history.map(({ date }) => formatCalendarDate(date, 'MMM'))}
            series={[
              {
                name: 'Score',
                values: history.map((month) => month.score),
                color: 'visual/accent/accent-primary',
                startsAtZero: false,
              },
            ]}
          />
        </Card>
      )}
      {creditOnly && (
        <Card layout="dense">
          <Heading.Xs>Score ranges</Heading.Xs>
          <View>
            {Object.values(ScoreRatings).map((rating) => (
              <RatingRow key={rating} rating={rating} isMembers={rating === membersRating} />
            ))}
          </View>
        </Card>
      )}
      {negativeReasonCodes.length > 0 && <RecommendationsBlock reasons={negativeReasonCodes} />}
    </>
  );
}
