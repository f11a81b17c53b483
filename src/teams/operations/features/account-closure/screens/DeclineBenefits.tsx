import { useGetClosureSummaryQuery } from '@core/services-query/account';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet } from 'react-native';
import { renderBenefitCard } from '../parts/benefit-card';
import { ClosureStep } from '../parts/ClosureStep';

const WAITING = 'These are yours to use. After the closing they are gone.';
const NONE = 'You have used everything that was waiting for you.';

export default function DeclineBenefitsScreen() {
  const { data, isLoading, isError, isFetching, refetch } = useGetClosureSummaryQuery();
  const benefits = data?.declinedBenefits ?? [];
  return (
    <ClosureStep
      testID="decline-benefits"
      title={data && benefits.length === 0 ? 'Nothing is left behind' : 'What still waits for you'}
      text={data && benefits.length === 0 ? NONE : WAITING}
      next="ConfirmAccountClosure"
    >
      {isLoading && <LoadingRowGroup />}
      {isError && (
        <ErrorState title="Your benefits could not be read." onRetry={() => void refetch()} isRetrying={isFetching} />
      )}
      {benefits.length > 0 && (
        <HorizontalScroller
          tabIndex={0}
          role="region"
          aria-label="Benefits"
          style={styles.list}
          contentContainerStyle={styles.cards}
        >
          {benefits.map(renderBenefitCard)}
        </HorizontalScroller>
      )}
    </ClosureStep>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  /** To both edges of the page. */
  list: { marginHorizontal: -MARGIN, flexGrow: 0 },
  cards: { gap: 12, paddingHorizontal: MARGIN, paddingVertical: 8 },
});
