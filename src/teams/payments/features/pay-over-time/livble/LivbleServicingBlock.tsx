import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useOpenSettlements } from '@core/services/submission/open-settlements';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showErrorBanner } from '@kit/toasts/banners';
import { Paragraph } from '@kit/typography/families';
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectLease, useIsLivbleOn, useLivbleAccount } from '../eligibility';
import { recordLivble } from '../events';
import { useGetLivbleWidgetTokenMutation } from '../requests';
import { useOpenLivble } from './launch';

/** The rent that Livble services for the current unit, if any. */
export function useLivblePlan() {
  const isOn = useIsLivbleOn();
  const { data } = useLivbleAccount();
  const lease = useSelector(selectLease);
  const details = data?.livbleServicingDetails;
  const isServicing =
    isOn && data?.livbleTenantStatus === 'SERVICING_RENT' && lease && details?.unitId === lease.unitId;
  return isServicing ? details : undefined;
}

export function LivblePaymentWidgetBlock({ children }: { children?: ReactNode }) {
  const installments = useLivblePlan()?.installments ?? [];
  const [getToken, { isLoading }] = useGetLivbleWidgetTokenMutation();
  const openLivble = useOpenLivble();
  const leftCents = installments.reduce((sum, { isPaid, amountCents }) => sum + (isPaid ? 0 : amountCents), 0);

  async function payEarly() {
    recordLivble('widget_sdk_event', { eventType: 'OPEN_EXPERIENCE_REQUEST', data: '{}' });
    const { data } = await getToken();
    if (data) openLivble(data, leftCents);
    else showErrorBanner('We couldn’t open Livble. Please try again.');
  }

  return (
    <Card layout="dense">
      <View>
        <Strong.Xs>Your Livble plan</Strong.Xs>
        <Secondary.Sm>
          {installments.length > 0 ? `${formatCents(leftCents)} left to pay` : 'Livble shows what’s left to pay.'}
        </Secondary.Sm>
      </View>
      <View>
        {installments.map(({ dueAt, amountCents, isPaid }, index) => (
          <ValueLine
            key={index}
            label={isPaid ? 'Paid' : `Due ${formatCalendarDate(dueAt, 'MMM D')}`}
            value={formatCents(amountCents)}
          />
        ))}
      </View>
      <Button content="Make a payment" color="secondary" behavior="fill" isLoading={isLoading} onPress={payEarly} />
      {children}
    </Card>
  );
}

/** Tells of a split rent that the service hasn't taken yet. */
export function OpenSettlementNotice() {
  if (useOpenSettlements().length === 0) return null;
  return (
    <Box
      role="status"
      bg="validation/background/warning-container"
      radius="radius-lg"
      p="padding-3xl"
      gap="between-2xs"
    >
      <Strong.Xxs>We’re confirming your Livble payment</Strong.Xxs>
      <Paragraph.Sm>There’s no need to pay again. Your balance will update automatically.</Paragraph.Sm>
    </Box>
  );
}

export function LivbleServicingBlock() {
  const { navigateTo } = useZelkNavigation();
  const isVisible = useLivblePlan() !== undefined;
  useEffect(() => {
    if (isVisible) recordLivble('servicing_widget_impression');
  }, [isVisible]);
  if (!isVisible) return null;
  return (
    <LivblePaymentWidgetBlock>
      <ButtonLink size="small" content="Plan details" onPress={() => navigateTo('LivbleAutopay')} />
    </LivblePaymentWidgetBlock>
  );
}
