import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Display, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import Svg, { Path, type SvgProps } from 'react-native-svg';
import { formatDay } from '../../rent-reporting/rules';
import { CreditBoostTrackingEvents } from '../events';
import { useGetCreditScoreQuery } from '../hooks';
import { MAX_SCORE, MIN_SCORE, RATING_BANDS, ratingName, ratingOf, scorePosition } from '../rules';

const TRIANGLE_WIDTH = 14;

function ScoreTriangle(props: SvgProps) {
  const fill = useZelkTheme().contentPrimary;
  return (
    <Svg width={TRIANGLE_WIDTH} height={12} viewBox="0 0 14 12" {...props}>
      <Path d="M0 0h14L7 12z" fill={fill} />
    </Svg>
  );
}

function ScoreScale({ score }: { score: number }) {
  const { color } = useZelkTheme().newTheme;
  return (
    <Box gap="between-2xs" aria-hidden>
      <View style={[styles.marker, { left: `${scorePosition(score) * 100}%` }]}>
        <ScoreTriangle />
      </View>
      <View style={styles.bar}>
        {Object.values(RATING_BANDS)
          .reverse()
          .map((band) => (
            <View
              key={band.from}
              style={[styles.band, { flex: band.to - band.from, backgroundColor: color[band.color] }]}
            />
          ))}
      </View>
      <Box flexDirection="row" justifyContent="space-between">
        <Secondary.Xs>{MIN_SCORE}</Secondary.Xs>
        <Secondary.Xs>{MAX_SCORE}</Secondary.Xs>
      </Box>
    </Box>
  );
}

/** The score on its scale. `hasLink` adds the way to the score page. */
export function CreditScoreBlock({ hasLink = true }: { hasLink?: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const query = useGetCreditScoreQuery();

  function openScoreRanges() {
    void trackButtonClick(CreditBoostTrackingEvents.VIEW_FULL_SCORE_RANGE);
    navigateTo('CreditScoreScreen');
  }

  if (query.isDisabled) {
    return (
      <RowGroup>
        <LinkRow
          icon="eye-slash-regular"
          title="Your credit score is turned off"
          note="Turn it on in your privacy settings"
          onPress={() => navigateTo('PrivacySettings')}
        />
      </RowGroup>
    );
  }
  return (
    <Card layout="dense">
      <QueryView
        query={query}
        errorTitle="We couldn’t load your credit score"
        loading={<Skeleton height={hasLink ? 267 : 207} />}
        isEmpty={({ score }) => !score}
        empty={
          <EmptyState
            icon="trend-up-regular"
            title="No score yet"
            text="It takes about six months of credit history to get a score."
          />
        }
      >
        {({ score = MIN_SCORE, updatedOn }) => (
          <>
            <Box alignItems="center" gap="between-3xs">
              <Secondary.Sm>FICO® Score 9</Secondary.Sm>
              <Display.Md tabular isHeading={false}>
                {score}
              </Display.Md>
              <Label.Md color={RATING_BANDS[ratingOf(score)].color}>{ratingName(ratingOf(score))}</Label.Md>
            </Box>
            <ScoreScale score={score} />
            {updatedOn && (
              <Secondary.Xs style={styles.centered}>{`From Experian · Updated ${formatDay(updatedOn)}`}</Secondary.Xs>
            )}
            {hasLink && (
              <Button
                content="See full score range"
                size="medium"
                behavior="fill"
                color="secondary"
                onPress={openScoreRanges}
              />
            )}
          </>
        )}
      </QueryView>
    </Card>
  );
}

const styles = StyleSheet.create({
  marker: { width: TRIANGLE_WIDTH, marginLeft: -TRIANGLE_WIDTH / 2 },
  bar: { flexDirection: 'row', gap: 2 },
  band: { height: 8, borderRadius: 4 },
  centered: { textAlign: 'center' },
});
