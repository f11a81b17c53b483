import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { CARD_WIDTH, renderBenefitCard } from '../parts/benefit-card';
import { ClosureStep } from '../parts/ClosureStep';

const MARGIN = LAYOUT.body['margin-standard'];

const UNKNOWN = { title: 'Your unused benefits', text: 'You’ll lose them when your account closes.' };
const WAITING = {
  title: 'You have unused benefits',
  text: 'Use these before you go. You’ll lose them when your account closes.',
};
const NONE = { title: 'No unused benefits', text: 'You have no benefits left to use before you go.' };

export default function DeclineBenefitsScreen() {
  // The member may have left the steps to use some of them.
  const query = useGetClosureSummaryQuery(undefined, { refetchOnMountOrArgChange: true });
  const { data, isLoading, isError, isFetching, error, refetch } = query;
  const benefits = data?.declinedBenefits ?? [];
  const known = benefits.length > 0 ? WAITING : NONE;
  const heading = data && !isError ? known : UNKNOWN;
  const width = useCardWidth(CARD_WIDTH);
  return (
    <ClosureStep testID="decline-benefits" {...heading} next="ConfirmAccountClosure">
      {isLoading && <LoadingRowGroup />}
      {isError && (
        <ErrorState
          title="We couldn’t load your benefits"
          onRetry={() => void refetch()}
          isRetrying={isFetching}
          error={error}
        />
      )}
      {benefits.length > 0 && (
        <HorizontalScroller
          tabIndex={0}
          role="region"
          aria-label="Benefits"
          style={styles.list}
          contentContainerStyle={styles.cards}
        >
          {benefits.map((benefit) => (
            <View key={benefit.id} style={{ width }}>
              {renderBenefitCard(benefit)}
            </View>
          ))}
        </HorizontalScroller>
      )}
    </ClosureStep>
  );
}

const styles = StyleSheet.create({
  /** To both edges of the page. */
  list: { marginHorizontal: -MARGIN, flexGrow: 0 },
  cards: { gap: 12, paddingHorizontal: MARGIN, paddingVertical: 8 },
});
