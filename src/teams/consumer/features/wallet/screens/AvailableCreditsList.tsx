import { useAppDispatch } from '@core/features/store/hooks';
import { getUserCredits } from '@core/features/user-credits/requests';
import { selectUserCreditsState } from '@core/features/user-credits/state';
import type { UserCredit } from '@core/features/user-credits/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { SheetCover } from '@kit/sheets/SheetCover';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { Fragment, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { creditSections } from '../credits';
import { EmptyState } from '../parts/EmptyState';
import { SectionHead } from '../parts/SectionHead';

const CreditRow = ({ credit }: { credit: UserCredit }) => (
  <Row justifyContent="space-between" style={{ minHeight: 56, gap: 12, paddingVertical: 8 }}>
    <Body.Md style={{ flexShrink: 1 }}>
      {credit.expirationDate
        ? `Use by ${formatDate(new Date(credit.expirationDate), 'MMM D, YYYY')}`
        : 'Doesn’t expire'}
    </Body.Md>
    <Heading.Xs tabular>{toCurrencyString(credit.value)}</Heading.Xs>
  </Row>
);

/** The credits that the member can spend, by what they are good for. */
export default function AvailableCreditsList() {
  const goBack = useNavigationGoBack();
  const dispatch = useAppDispatch();
  const { data, isLoading, error } = useSelector(selectUserCreditsState);
  const load = () => void dispatch(getUserCredits());
  useEffect(load, []);

  const sections = creditSections(data);
  return (
    <SheetCover
      toolbar={{
        alignment: 'centered',
        mainContent: <Heading.Xs>Available credits</Heading.Xs>,
        actionLeft: <LeaveButton onPress={goBack} />,
      }}
    >
      <Box gap="between-2xl" pt="padding-3xl">
        {isLoading && sections.length === 0 && <Skeleton height={160} borderRadius={16} />}
        {error && sections.length === 0 && (
          <EmptyState
            icon="warning-circle-regular"
            title="Your credits could not be loaded"
            text="None of them is lost."
            action="Try again"
            onPress={load}
          />
        )}
        {!isLoading && !error && sections.length === 0 && (
          <EmptyState
            icon="ticket-regular"
            title="No credits right now"
            text="Credits from partners and offers will be kept here."
            action="Back to my wallet"
            onPress={() => goBack()}
          />
        )}
        {sections.map(({ title, credits }) => (
          <Box key={title}>
            <SectionHead title={title} />
            {credits.map((credit, index) => (
              <Fragment key={index}>
                {index > 0 && <Divider />}
                <CreditRow credit={credit} />
              </Fragment>
            ))}
          </Box>
        ))}
      </Box>
    </SheetCover>
  );
}
