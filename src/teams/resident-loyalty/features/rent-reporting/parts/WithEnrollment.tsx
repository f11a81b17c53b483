import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { StackActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { useCurrentEnrollment, useRentReporting } from '../hooks';

/** Draws its children for the current enrollment, and the loading, error and empty states without one. */
export function WithEnrollment({ children }: { children: (record: RentReportingRecord) => ReactNode }) {
  const { navigation } = useZelkNavigation();
  const { query } = useRentReporting();
  const currentRecord = useCurrentEnrollment();
  const learnMore = () => navigation.dispatch(StackActions.popTo('RentReportingView'));
  return (
    <QueryView
      query={query}
      errorTitle="We couldn’t load your rent reporting"
      isEmpty={() => !currentRecord}
      empty={
        <EmptyState
          icon="trend-up-regular"
          title="You aren’t reporting rent yet"
          text="Enroll your lease to build credit with every on-time payment."
          action={{ label: 'Learn more', onPress: learnMore }}
        />
      }
    >
      {() => currentRecord && children(currentRecord)}
    </QueryView>
  );
}
