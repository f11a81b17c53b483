import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import { selectUserCredits } from '@core/features/checkout/credits';
import { creditStrings } from '@core/features/loyalty-credits/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import { getUserCredits } from '@core/features/user-credits/requests';
import { selectUserCreditsState } from '@core/features/user-credits/state';
import type { UserCredit } from '@core/features/user-credits/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Row } from '@kit/layout/Row';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Body } from '@kit/typography/families';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { creditSections } from '../credits';

const CreditRow = ({ credit }: { credit: UserCredit }) => (
  <Row
    accessible
    justifyContent="space-between"
    style={{ flexWrap: 'wrap', alignContent: 'center', minHeight: 56, columnGap: 12, paddingVertical: 8 }}
  >
    <Body.Md style={{ flexShrink: 1 }}>
      {credit.expirationDate ? `Use by ${formatCalendarDate(credit.expirationDate, 'MMM D, YYYY')}` : 'Doesn’t expire'}
    </Body.Md>
    <Strong.Xs tabular>{toCurrencyString(credit.value)}</Strong.Xs>
  </Row>
);

/** The credits that the member can spend at nearby spots, by what they are good for. The others have a page of their own. */
export default function AvailableCreditsList() {
  const goBack = useNavigationGoBack();
  const dispatch = useAppDispatch();
  const { isLoading, error } = useSelector(selectUserCreditsState);
  const load = () => void dispatch(getUserCredits());
  // Before the first frame, which would say that there are none.
  useLayoutEffect(load, []);
  useRetryFailed(error, load);

  const sections = creditSections(useSelector(selectUserCredits));
  return (
    <Page title={creditStrings.AVAILABLE_CREDITS}>
      <QueryView
        query={{
          currentData: isLoading && sections.length === 0 ? undefined : sections,
          isError: Boolean(error),
          error,
          refetch: load,
        }}
        errorTitle="We couldn’t load your credits"
        errorText="Your credits are safe. Please try again."
        empty={
          <EmptyState
            icon="ticket-regular"
            title="No neighborhood credits right now"
            text="Credits for restaurants and other nearby spots will show up here."
            action={{ label: 'Go back', onPress: goBack }}
          />
        }
      >
        {(loaded) =>
          loaded.map(({ title, credits }) => (
            <View key={title}>
              <SectionHeading title={title} />
              <ProgressiveRows>
                {credits.map((credit, index) => (
                  <CreditRow key={index} credit={credit} />
                ))}
              </ProgressiveRows>
            </View>
          ))
        }
      </QueryView>
    </Page>
  );
}
