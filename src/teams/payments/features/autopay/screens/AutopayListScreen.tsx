/*
 * Lists the autopays of a member's homes and lets each be turned off from here. The screen
 * refreshes the current home's autopay and loads the full list, and shows neither until both have
 * succeeded. Each autopay that is set up becomes an Entry; scheduled payments of other homes that
 * aren't among those entries follow as plain links. Turning off goes through one piece of state:
 * an entry's button stores its config, and the single sheet at the bottom of the page reads it.
 * Pull to refresh and the retry buttons share one reload.
 */
import { useAutopayObstacle } from '@app/shared/home/use-method-obstacle';
import { useOtherHomesPayments } from '@app/shared/home/use-other-homes-payments';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { isAutopaySetUp, selectAutopayList, selectCurrentAutopay } from '@core/features/autopay/selectors';
import { selectAutopayState } from '@core/features/autopay/state';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { describeScheduledPayment } from '@core/features/payment-schedule/rules';
import type { ScheduledPayment } from '@core/features/payment-schedule/types';
import { formatHome } from '@core/features/residence/address';
import { useProperty } from '@core/features/residence/use-property';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { useUserUnits } from '@core/features/unit-connection/use-user-units';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { DeleteAutopaySheet } from '../parts/DeleteAutopaySheet';
import { NoAutopay, useAutopaySetup } from '../parts/NoAutopay';
import { FailedRun, FrozenCard, Notice } from '../parts/Notice';
import { NotLoaded } from '../parts/NotLoaded';
import { AutopayStatusBadge } from '../parts/settings-pieces';
import { useAutopayFormatting } from '../rules';
import { useAutopayMethodDisplay } from '../use-autopay-method-display';
import { useFreshAutopay } from '../use-fresh-autopay';

interface EntryProps {
  config: AutopayConfig;
  /** Whoever moves within a building may have an autopay for each of two homes there. */
  home?: SwitcherUnit;
  onTurnOff: () => void;
}

/**
 * Works for the current home and for others, but offers less for others: the button that opens the
 * set-up and the notice about an obstacle appear just where isCurrentHome holds, since both go by
 * the home that is selected now.
 */
function Entry({ config, home, onTurnOff }: EntryProps) {
  const { unitUuid, propertyName = 'Your home' } = useProperty();
  const property = useSelector(selectAutopayState).propertyIdToDetailsMap[config.property?.id ?? ''];
  const { formatAutopayAmount, formatPaymentDay } = useAutopayFormatting();
  const method = useAutopayMethodDisplay(config);
  const { openSetup } = useAutopaySetup();
  // Needed as a fallback: a config without a unitUuid counts as the current home's if its id is
  // that of the current autopay. Where the unitUuid is there, it decides alone and the ids aren't
  // compared.
  const currentId = useSelector(selectCurrentAutopay)?.id;
  // The service may leave out the home.
  const isCurrentHome = config.unitUuid ? config.unitUuid === unitUuid : config.id === currentId;
  // Of the other homes it isn't known what their properties take.
  const obstacle = useAutopayObstacle(config);
  // For the current home the name comes from useProperty. Elsewhere the property's name is tried
  // first, then the address of the unit, then “Another home”. An autopay at “Elm Court”, unit
  // “4B”, is thus named from those two parts even when the unit has an address.
  const homeName = formatHome(
    isCurrentHome ? propertyName : (property?.name ?? home?.address ?? 'Another home'),
    home?.unitName,
  );
  // At most one of the two notices on the method's state shows: the obstacle replaces FrozenCard,
  // so that a frozen card isn't reported twice. A method that must be chosen anew has its own
  // notice further down, and therefore suppresses the obstacle.
  return (
    <Card layout="dense">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-sm">
        <Heading.Sm>{homeName}</Heading.Sm>
        <AutopayStatusBadge status={config.status} />
      </Box>
      <View>
        <ItemRow
          icon="calendar-check-regular"
          title={formatAutopayAmount(config)}
          note={formatPaymentDay(config.paymentDayOfMonth)}
        />
        <ItemRow icon={method.icon} title={method.title} note="Payment method" />
      </View>
      {config.lastFailure && <FailedRun {...config.lastFailure} />}
      {isCurrentHome && obstacle && !method.needsMethod ? (
        <Notice tone="warning" lines={[`Autopay can’t pay ${obstacle}.`]} />
      ) : (
        <FrozenCard account={method.account} />
      )}
      <RelinkNotice account={method.account} />
      {method.needsMethod && (
        <Notice
          tone="warning"
          lines={[
            isCurrentHome
              ? 'Choose a new payment method so autopay can run.'
              : 'Autopay can’t run without a payment method. To choose a new one, switch to this home first.',
          ]}
        />
      )}
      {method.needsMethod && isCurrentHome && (
        <Button content="Choose a payment method" behavior="fill" onPress={openSetup} />
      )}
      <Button content="Turn off" accessibilityHint={homeName} color="secondary" behavior="fill" onPress={onTurnOff} />
    </Card>
  );
}

/** What else goes on for other homes. Only its own home has the page on which it is changed. */
function OtherPayments({ payments, homes }: { payments: ScheduledPayment[]; homes: SwitcherUnit[] }) {
  // These rows can't open the payment itself, so a press leads to the home switcher instead.
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup title="For other homes">
      {payments.map((payment) => {
        // The home may not be found, as while the units are still loading. The note then ends in
        // “its home” in place of an address.
        const home = homes.find(({ uuid }) => uuid === payment.unitUuid);
        return (
          <LinkRow
            mask="note"
            key={payment.id}
            icon="arrows-clockwise-regular"
            title={describeScheduledPayment(payment).what}
            note={`To change it, switch to ${formatHome(home?.address, home?.unitName) || 'its home'}`}
            onPress={() => navigateTo('UnitSelectorModal')}
          />
        );
      })}
    </RowGroup>
  );
}

/** The member's autopays for all of their homes. Another kind, such as a mortgage's, is changed with its own home. */
export default function AutopayListScreen() {
  const dispatch = useAppDispatch();
  const { isRental } = useCheckoutSettings();
  const { status, error, retry } = useFreshAutopay();
  const list = useSelector(selectAutopayList);
  // Until the units have loaded this is empty, and entries do without their unit name rather than
  // wait for it.
  const homes = (useUserUnits().currentData ?? []).filter(isConnectedUnit);
  // Holds the config whose turning off is being confirmed; undefined means that none is. Closing
  // the sheet must clear it.
  const [toTurnOff, setToTurnOff] = useState<AutopayConfig>();
  useLoad(true, () => dispatch(findAutopaymentsByUser()));

  // Either request failing fails the page, because a partial list would look like a complete one.
  const hasFailed = list.error || status === 'failed';
  const isLoaded = status === 'loaded' && !list.loading && !hasFailed;
  const autopays = isLoaded ? (list.data ?? []).filter(isAutopaySetUp) : [];
  const { payments, error: othersError } = useOtherHomesPayments();
  // Drops what already has an entry above. With autopays a and b and payments b and c, only c is
  // left. This needs the ids of both sources to match.
  const others = isLoaded ? (payments ?? []).filter(({ id }) => !autopays.some((config) => config.id === id)) : [];
  const isEmpty = isLoaded && autopays.length + others.length === 0;
  const reload = () => Promise.all([retry(), dispatch(findAutopaymentsByUser())]);
  // An empty list is claimed only once the payments of other homes are known. While they are
  // undefined, NotLoaded takes the place of “You have no autopays”, as a failure if there is an
  // error and otherwise as still loading.
  return (
    <Page testID="autopay-list" title="Your autopays" onRefresh={reload}>
      {!isLoaded && <NotLoaded hasFailed={hasFailed} error={error ?? list.failure} onRetry={reload} />}
      {isEmpty && !payments && <NotLoaded hasFailed={othersError !== undefined} error={othersError} onRetry={reload} />}
      {isEmpty && payments && (
        <NoAutopay title="You have no autopays" text="Set one up and we’ll make your payment every month." />
      )}
      {autopays.map((config) => (
        <Entry
          key={config.id}
          config={config}
          home={homes.find(({ uuid }) => uuid === config.unitUuid)}
          onTurnOff={() => setToTurnOff(config)}
        />
      ))}
      {others.length > 0 && <OtherPayments payments={others} homes={homes} />}
      {isLoaded && (!isRental || (others.length === 0 && homes.some(({ isMortgage }) => isMortgage))) && (
        <Secondary.Sm>Looking for your mortgage’s autopay? You’ll find it with that home on the Rent tab.</Secondary.Sm>
      )}
      <DeleteAutopaySheet autopay={toTurnOff} onClose={() => setToTurnOff(undefined)} />
    </Page>
  );
}
