/*
 * Shows the member's student loans and lets them look for more, which means fetching the same list
 * again. One query feeds the list, the empty state and the view events, while separate content
 * supplies the picture and the servicers. The search runs as a task that both the empty state and
 * the button under the list start, so they share its loading state. A stored count of searches
 * decides whether the empty state invites a first search or reports that nothing was found.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { FAQBlock, FAQNameEnum } from '@app/teams/platform/features/content/FAQBlock';
import { useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { usePopupCount } from '@core/features/popup-count/use-popup-count';
import { SegmentEventType } from '@core/services/analytics/event-types';
import { useContentQuery } from '@core/services/content/use-content-query';
import { pluralizeUnit } from '@core/services/text/words';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { wait } from '@core/services/utilities/wait';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { HeldBack } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { PWP_STUDENT_LOANS_QUERY } from '../content';
import { trackLoanList } from '../events';
import { LiabilitiesAmountDisplay, LiabilitiesList } from '../LiabilitiesList';
import { LoanPaymentNotice } from '../LoanPaymentNotice';
import { STUDENT_LOAN_TYPES as types } from '../rules';

/** At least. A slow connection takes longer. */
const FINDING_MS = 5000;

export default function StudentLoansScreen() {
  // The payment screen asks with the same types, so RTK Query serves both from one cache entry.
  const query = useGetLiabilitiesQuery({ types });
  // The loans would push the questions away from under the finger.
  const isWaiting = useBriefWait(query.isLoading);
  const content = useContentQuery(PWP_STUDENT_LOANS_QUERY).data?.pwpStudentLoan;
  const { popupCount, incrementPopupCount } = usePopupCount('studentLoansSplash');
  const finding = useTask('We couldn’t look for more loans. Please try again.');
  // Undefined during every fetch, including a refetch. That makes the effect below run again when
  // the fetch ends, even if the accounts are the same, and keeps old accounts from being reported
  // as a new view.
  const accounts = query.isFetching ? undefined : query.currentData?.accounts;
  const picture = content?.gettingStartedImage?.responsiveImage;
  // Entries without an image are dropped, because an empty array adds nothing in flatMap. The rows
  // below can then read the source without a check.
  const servicers = content?.providerCarousel?.flatMap(({ responsiveImage }) => responsiveImage ?? []) ?? [];

  // The landing view is reported once per mount, whatever the query does.
  useEffect(() => trackLoanList(SegmentEventType.VIEW, 'VIEW_LANDING_PAGE'), []);
  useEffect(() => {
    if (!accounts) return;
    trackLoanList(SegmentEventType.VIEW, 'VIEW_STUDENT_LOANS_LIST', {
      liabilititesCount: accounts.length,
      paymentSupportedLiabilitiesCount: accounts.filter(({ paymentsSupported }) => paymentsSupported).length,
    });
  }, [accounts]);

  // Repeats the loan query and tells the member how the list changed. If no loans were known
  // before, it ends silently, because the page itself turns into the list, the empty state or the
  // error.
  async function find() {
    trackLoanList(SegmentEventType.CLICK, 'CLICK_FIND_STUDENT_LOANS');
    void incrementPopupCount();
    // Started before the request, so the two waits overlap: an answer after 2 seconds is held for
    // 3 more, one after 8 seconds not at all.
    const shown = wait(FINDING_MS);
    // Counted before the refetch, as the starting point for the difference. Both undefined and
    // zero mean that there was no list to compare with.
    const known = query.currentData?.accounts.length;
    const { data, error } = await query.refetch();
    // The loans found before stay on the page, and nothing there would say it.
    if (error && known) throw error;
    // A failure with loans on the page has already left by the throw above, so it is reported
    // without this delay.
    await shown;
    if (!data || !known) return;
    // From 3 loans to 5 the toast says that 2 more were found. An equal or smaller count says that
    // there were none.
    const count = data.accounts.length - known;
    const found = pluralizeUnit({ count, singularUnitName: 'more loan', showCount: true });
    showToast({ title: count > 0 ? `We found ${found}` : 'We didn’t find any more loans' });
  }

  // The count goes up when a search starts, so the running task has to be excluded. Otherwise the
  // page would say that nothing was found while still looking.
  const hasSearched = popupCount > 0 && !finding.isRunning;
  // After a search, the status role lets screen readers announce the result, which replaces the
  // invitation in the same place.
  const empty = (
    <>
      {picture && (
        <CoreImage
          source={{ uri: picture.src }}
          accessibilityLabel={picture.alt ?? ''}
          resizeMode="cover"
          style={styles.picture}
        />
      )}
      <EmptyState
        role={hasSearched ? 'status' : undefined}
        icon="graduation-cap-regular"
        title={hasSearched ? 'We didn’t find any student loans' : 'Put your points toward your loans'}
        text="We look for loans in your financial profile. It won’t affect your credit score."
        action={{
          label: hasSearched ? 'Search again' : 'Find my loans',
          onPress: () => void finding.run(find),
          isLoading: finding.isRunning,
        }}
      />
    </>
  );
  return (
    <Page title="Student loans" onRefresh={query.refetch}>
      <LoanPaymentNotice />
      <LiabilitiesAmountDisplay types={types} />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your student loans"
        isEmpty={(data) => data.accounts.length === 0}
        empty={empty}
      >
        {(data) => (
          <>
            <LiabilitiesList
              types={types}
              liabilities={data.accounts}
              onPress={() => trackLoanList(SegmentEventType.CLICK, 'CLICK_OPEN_PWP_STUDENT_LOAN')}
            />
            <Button
              content="Find more loans"
              treatment="outline"
              behavior="fill"
              isLoading={finding.isRunning}
              onPress={() => void finding.run(find)}
            />
          </>
        )}
      </QueryView>
      {servicers.length > 0 && (
        <Box gap="between-sm">
          <SectionHeading title="Servicers we work with" />
          <HorizontalScroller tabIndex={0} contentContainerStyle={styles.servicers}>
            {servicers.map(({ src, alt }) => (
              <CoreImage key={src} source={{ uri: src }} accessibilityLabel={alt ?? ''} style={styles.servicer} />
            ))}
          </HorizontalScroller>
        </Box>
      )}
      <HeldBack isWaiting={isWaiting}>
        <FAQBlock name={FAQNameEnum.STUDENT_LOANS_NOT_FOUND} title="Common questions" />
      </HeldBack>
    </Page>
  );
}

const styles = StyleSheet.create({
  picture: { height: 140, borderRadius: 16 },
  servicers: { gap: 12 },
  servicer: { width: 140, height: 70, borderRadius: 12 },
});
