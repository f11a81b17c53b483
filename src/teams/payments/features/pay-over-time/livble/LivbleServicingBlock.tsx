import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { isSameUnit } from '@core/features/payment-history/pay-over-time';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isStuck, removeSettlement, useOpenSettlements } from '@core/services/submission/open-settlements';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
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
import { useIsLivbleOn, useLivbleAccount } from '../eligibility';
import { recordLivble } from '../events';
import { useGetLivbleWidgetTokenMutation } from '../requests';
import { useOpenLivble } from './launch';

/** The rent that Livble services, if any. Its installments go on when the member leaves the home that it was for. */
export function useLivblePlan() {
  const isOn = useIsLivbleOn();
  const { data } = useLivbleAccount();
  const homeId = useSelector(selectResidentUnit)?.id;
  const { unitId, installments = [] } = data?.livbleServicingDetails ?? {};
  if (!isOn || data?.livbleTenantStatus !== 'SERVICING_RENT' || !unitId) return undefined;
  const leftCents = installments.reduce((sum, { isPaid, amountCents }) => sum + (isPaid ? 0 : amountCents), 0);
  return {
    installments,
    leftCents,
    leftText: installments.length > 0 ? `${formatCents(leftCents)} left to pay` : 'Livble shows what’s left to pay.',
    isForCurrentHome: isSameUnit(unitId, homeId),
  };
}

export function LivblePaymentWidgetBlock({ children }: { children?: ReactNode }) {
  const { installments = [], leftCents = 0, leftText } = useLivblePlan() ?? {};
  const [getToken, { isLoading }] = useGetLivbleWidgetTokenMutation();
  const openLivble = useOpenLivble();

  async function payEarly() {
    recordLivble('widget_sdk_event', { eventType: 'OPEN_EXPERIENCE_REQUEST', data: '{}' });
    const { data, error } = await getToken();
    if (data) await openLivble(data, leftCents);
    else showErrorBanner(getErrorMessage(error, 'We couldn’t open Livble. Please try again.'));
  }

  return (
    <Card layout="dense">
      <View>
        <Strong.Xs>Your Livble plan</Strong.Xs>
        <Secondary.Sm>{leftText}</Secondary.Sm>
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

const CONFIRMING = {
  title: 'We’re confirming your Livble payment',
  body: 'There’s no need to pay again. Your balance will update automatically.',
};
const STUCK = {
  title: 'We couldn’t confirm your Livble payment',
  body: 'Livble reported your payment, but it hasn’t reached your rent balance. Contact support before you pay again.',
};

/** Tells of a split rent that the service hasn't taken yet. */
export function OpenSettlementNotice() {
  const { navigateTo } = useZelkNavigation();
  const open = useOpenSettlements();
  const stuck = useClock(() => open.filter(isStuck).length);
  if (open.length === 0) return null;
  const texts = stuck > 0 ? STUCK : CONFIRMING;
  return (
    <Box
      role="status"
      bg="validation/background/warning-container"
      radius="radius-lg"
      p="padding-3xl"
      gap="between-2xs"
    >
      <Strong.Xxs>{texts.title}</Strong.Xxs>
      <Paragraph.Sm>{texts.body}</Paragraph.Sm>
      {stuck > 0 && (
        <Box flexDirection="row" flexWrap="wrap" gap="between-xl" pt="padding-xs">
          <ButtonLink size="small" content="Contact support" onPress={() => navigateTo('Support')} />
          <ButtonLink size="small" content="Dismiss" onPress={() => open.filter(isStuck).forEach(removeSettlement)} />
        </Box>
      )}
    </Box>
  );
}

export function LivbleServicingBlock() {
  const { navigateTo } = useZelkNavigation();
  const isVisible = useLivblePlan()?.isForCurrentHome === true;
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

/** The way to a plan for another home, also for a member who has removed that one. */
export function OtherHomeLivbleNotice() {
  const { navigateTo } = useZelkNavigation();
  const plan = useLivblePlan();
  if (!plan || plan.isForCurrentHome) return null;
  return (
    <NotificationBanner title="You have a Livble plan for another home" description={plan.leftText}>
      <Button content="See your plan" size="small" onPress={() => navigateTo('LivbleAutopay')} />
    </NotificationBanner>
  );
}
