/*
 * Shows the autopay of the current home: when it pays next, what stands in its way, its terms, and
 * the buttons to change it or turn it off. The page takes the config from the store and the status
 * from a fresh read, and derives from the two whether to show a loading or error state, an
 * invitation to set one up, or the details. The config is passed down as a prop, while the parts
 * below read formatted amounts, dates and property settings through selectors and hooks of their
 * own. Both must therefore speak of the same autopay.
 */
import useAutopay from '@app/shared/home/use-autopay';
import { useAutopayObstacle } from '@app/shared/home/use-method-obstacle';
import { useAutopayDate, useMayRunToday } from '@app/shared/home/use-next-run';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import { selectHomeName } from '@app/teams/payments/parts/HomeLine';
import { PaymentMethodSummaryRow } from '@app/teams/payments/parts/SummaryList';
import { getAutopayDisplaySettings, getAutopayPropSettings, isAutopaySetUp } from '@core/features/autopay/selectors';
import type { AutopayConfig } from '@core/features/autopay/types';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Page } from '@kit/screen/Page';
import { HeaderAction } from '@kit/screen/PageHeader';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useFeeRules } from '../../fees/use-fee-rules';
import { AutopayPointsRow } from '../parts/AutopayPointsRow';
import { CheckAutoPaySettingBlock } from '../parts/check-autopay';
import { DeleteAutopaySheet } from '../parts/DeleteAutopaySheet';
import { HouseholdStatus } from '../parts/household';
import { NoAutopay, useAutopaySetup } from '../parts/NoAutopay';
import { FailedRun, Notice } from '../parts/Notice';
import { NotLoaded } from '../parts/NotLoaded';
import { OtherAutopays } from '../parts/OtherAutopays';
import { AutopaySettingsRow, AutopaySettingsSection, AutopayStatusBadge } from '../parts/settings-pieces';
import { useAutopayMethodDisplay } from '../use-autopay-method-display';
import { useFreshAutopay } from '../use-fresh-autopay';

/**
 * Puts the status in words. Only ACTIVE names a date; PENDING tells the member to go on paying
 * themselves, as nothing is charged yet. The hooks all run before the early return, as React
 * requires.
 */
function NextPayment({ config, isHeldUp }: { config: AutopayConfig; isHeldUp: boolean }) {
  const { status } = config;
  const { submittedBy } = useSelector(getAutopayDisplaySettings);
  const nextRun = formatCalendarDate(useAutopayDate(), 'MMMM D');
  const mayRunToday = useMayRunToday();
  const isActive = status === 'ACTIVE';
  const { inNetwork } = useSelector(getAutopayPropSettings);
  // Whoever has paid by hand would otherwise expect to be charged again.
  const terms = inNetwork ? `It pays only what’s still due that day. ${submittedBy}` : submittedBy;
  // Held up with a run possible today gives “Planned for today or June 3”; with nothing in the way
  // and no run today it is “Next payment June 3”. The softer wording avoids promising a payment
  // that an obstacle would stop.
  const next = `${isHeldUp ? 'Planned for' : 'Next payment'} ${mayRunToday ? `today or ${nextRun}` : nextRun}`;
  // A status that this version doesn't know gets a neutral text, so that an autopay is neither
  // called running nor called off on a guess.
  if (!isActive && status !== 'PENDING') {
    return (
      <Box gap="between-xs">
        <Strong.Lg>Autopay is set up</Strong.Lg>
        <Secondary.Sm>Update the app to see whether it’s running.</Secondary.Sm>
      </Box>
    );
  }
  return (
    <Box alignItems="flex-start" gap="between-xs">
      <AutopayStatusBadge status={status} />
      <Strong.Lg>{isActive ? next : 'Waiting on your household'}</Strong.Lg>
      {isActive && mayRunToday && <Secondary.Sm>It runs today only if it was on before.</Secondary.Sm>}
      <Secondary.Sm>{isActive ? terms : 'Keep paying rent yourself until autopay starts.'}</Secondary.Sm>
    </Box>
  );
}

function Details({ config }: { config: AutopayConfig }) {
  const home = useSelector(selectHomeName);
  const { amountType, paymentDayOfMonthFormatted } = useSelector(getAutopayDisplaySettings);
  // Paying by check involves no payment method and no card fee, so this skips loading the fee
  // rules, hides the method row and adds the block about checks at the end.
  const isCheck = useSelector(getAutopayPropSettings).propertyManagerPaymentMethod === 'PHYSICAL_CHECK';
  const method = useAutopayMethodDisplay(config);
  const { describeFee, isKnown, hasFailed } = useFeeRules({ skip: isCheck });
  // True is passed in only while the fee rules are neither known nor failed. The points row stays
  // out while the result is true, so a slow fee request can delay it but a failed one doesn't hide
  // it.
  const isFeeOpen = useBriefWait(!isCheck && !isKnown && !hasFailed);
  // Without an account there is no fee to describe, and the row is left out. “No fee” leaves it
  // out too; the comparison below depends on that exact text from describeFee.
  const fee = method.account && describeFee(method.account);
  const obstacle = useAutopayObstacle(config);
  // One obstacle does two things: it changes the headline to “Planned for” and brings up the
  // warning. If the method itself is missing, the warning asks for a new one instead of naming the
  // obstacle.
  return (
    <>
      <NextPayment config={config} isHeldUp={obstacle !== undefined} />
      {config.lastFailure && <FailedRun {...config.lastFailure} />}
      {obstacle && (
        <Notice
          tone="warning"
          lines={[
            method.needsMethod ? 'Choose a new payment method so autopay can run.' : `Autopay can’t pay ${obstacle}.`,
          ]}
        />
      )}
      <RelinkNotice account={method.account} />
      <HouseholdStatus config={config} />
      <AutopaySettingsSection>
        {home && <AutopaySettingsRow label="Home" value={<Body.Md mask>{home}</Body.Md>} />}
        <AutopaySettingsRow label="Amount" value={amountType} />
        <AutopaySettingsRow label="Payment day" value={paymentDayOfMonthFormatted} />
        {!isCheck && (
          <PaymentMethodSummaryRow
            method={method}
            labelColor="action/foreground/content/secondary"
            orientation="vertical"
            size="small"
            embedded
          />
        )}
        {fee && fee !== 'No fee' && <AutopaySettingsRow label="Fee" value={fee} />}
        {checkIsZelkCardV2(method.account) && (
          <AutopaySettingsRow label="Use Zelk Cash" value={config.useZelkCash ? 'On' : 'Off'} />
        )}
        {!config.corvantaAutopayConfig && !isFeeOpen && <AutopayPointsRow config={config} />}
      </AutopaySettingsSection>
      {isCheck && <CheckAutoPaySettingBlock />}
    </>
  );
}

export default function AutopaySettings() {
  const { status, error, retry } = useFreshAutopay();
  const { autopayConfig, getAutopayConfiguration, navigateToAutopay } = useAutopay();
  const goBack = useNavigationGoBack();
  // Autopay may have run, or failed to, while the app was in the background. A form over this page keeps what it began with,
  // and may have saved a change without hearing of it.
  useRefetchOnAnyReturn(getAutopayConfiguration);
  // Keeps the config as it was when the button was pressed, apart from the one on the page, which
  // a refetch may replace while the sheet is open.
  const [toTurnOff, setToTurnOff] = useState<AutopayConfig>();
  // What is known shows at once while it is refreshed, but isn't passed off as current after a failure.
  const known = status === 'failed' ? undefined : autopayConfig;
  // Three cases follow. Without known, the page is loading or has failed; with known but no
  // config, the service has answered and autopay is off; with config, there are details and footer
  // buttons to show.
  const config = isAutopaySetUp(known) ? known : undefined;
  const { hasRentAutopay, openSetup } = useAutopaySetup();

  // After a successful turn-off the page closes through goBack, whereas dismissing the sheet just
  // clears the state and stays here. “Change autopay” needs hasRentAutopay as well, but turning
  // off is offered for whatever is set up.
  return (
    <Page
      testID="autopay-settings"
      title="Autopay"
      action={
        config ? (
          <HeaderAction>
            <ButtonLink content="See all" size="small" onPress={() => navigateToAutopay(true)} />
          </HeaderAction>
        ) : (
          // A notification may be about the autopay of a former home.
          <OtherAutopays />
        )
      }
      onRefresh={retry}
      footer={
        config && (
          <>
            {hasRentAutopay && <Button content="Change autopay" size="large" behavior="fill" onPress={openSetup} />}
            <Button content="Turn off autopay" treatment="ghost" behavior="fill" onPress={() => setToTurnOff(config)} />
          </>
        )
      }
    >
      {!known && <NotLoaded hasFailed={status === 'failed'} error={error} onRetry={retry} />}
      {known && !config && (
        <NoAutopay title="Autopay is off" text="Turn it on and we’ll make your payment every month." />
      )}
      {config && <Details config={config} />}
      <DeleteAutopaySheet autopay={toTurnOff} onClose={() => setToTurnOff(undefined)} onTurnedOff={goBack} />
    </Page>
  );
}
