import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { CurrencyCode } from '@core/services/format/money';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { MINUTE_MS } from '@core/services/time/durations';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { ItemRow, LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { formatAmount } from '@travel/amounts';
import { getUpgradeIconToken } from '@travel/blade/fares';
import { getPassengerDetails } from '@travel/blade/passengers';
import { formatBladeAmountPaid, getBladeTransactionLineItems } from '@travel/blade/payments';
import type {
  BladeBookedUpgrade,
  BladeBookingDetails,
  BladePassenger,
  BladeReservation,
  BladeTransaction,
} from '@travel/blade/types';
import { isInactiveBookingStatus } from '@travel/bookings/status';
import { formatPlaceTime, formatTransactionDate } from '@travel/dates';
import { bladeStrings } from '@travel/texts/ground-transport';
import { getTravelerProfileTitle } from '@travel/travelers/form-options';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

/** One rule of a fare. */
export function FarePolicyBullet({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.bullet}>
      <View style={styles.mark}>
        <Icon token="circle-small-regular" size="content-xs" color={SECONDARY_COLOR} />
      </View>
      <View style={styles.fill}>
        {typeof children === 'string' ? <Secondary.Sm>{children}</Secondary.Sm> : children}
      </View>
    </View>
  );
}

export function BladeBookedUpgradeCard({ upgrade }: { upgrade: BladeBookedUpgrade }) {
  const styles = useThemedStyles(themedStyles);
  const { upgradeId = '', name = 'Add-on', displayCategory, quantity = 1, price, address } = upgrade;
  return (
    <View style={styles.upgrade}>
      <View style={styles.ends}>
        <Box flexDirection="row" alignItems="center" gap="between-sm" flex={1}>
          <Icon token={getUpgradeIconToken({ upgradeId, name, displayCategory })} size="content-sm" />
          <Strong.Xxs style={{ flexShrink: 1 }}>{quantity > 1 ? `${quantity} × ${name}` : name}</Strong.Xxs>
        </Box>
        {price !== undefined && <Secondary.Sm tabular>{formatAmount(price)}</Secondary.Sm>}
      </View>
      {address && (
        <Box flexDirection="row" gap="between-sm">
          <Icon token="map-pin-regular" size="content-sm" color={SECONDARY_COLOR} />
          <Secondary.Sm mask style={styles.fill}>
            {address}
          </Secondary.Sm>
        </Box>
      )}
    </View>
  );
}

/** What was added to a flight. */
export function BladeBookedUpgrades({ upgrades }: { upgrades: BladeBookedUpgrade[] }) {
  if (upgrades.length === 0) return null;
  return (
    <Box gap="between-sm">
      <Heading.Sm>{bladeStrings.UPGRADES_AND_ADD_ONS}</Heading.Sm>
      {upgrades.map((upgrade, index) => (
        <BladeBookedUpgradeCard key={upgrade.upgradeId ?? index} upgrade={upgrade} />
      ))}
    </Box>
  );
}

const CHECK_IN_MS = 30 * MINUTE_MS;

const NoticeItem = ({ icon, text }: { icon: IconToken; text: string }) => (
  <Box flex={1} alignItems="center" gap="between-2xs" style={{ minWidth: useWordsWidth() }}>
    <Icon token={icon} size="content-sm" />
    <Strong.Xxs style={{ textAlign: 'center' }}>{text}</Strong.Xxs>
  </Box>
);

/** What the passengers must not forget on the day. */
export function DepartureNotice({ departureDatetime, originTimeZone, destinationTimeZone }: BladeReservation) {
  const checkIn = new Date(Date.parse(departureDatetime) - CHECK_IN_MS).toISOString();
  return (
    <Box
      flexDirection="row"
      flexWrap="wrap"
      justifyContent="center"
      gap="between-md"
      p="padding-3xl"
      radius="radius-lg"
      bg="validation/background/warning-container"
    >
      <NoticeItem
        icon="clock-regular"
        text={`Check in by ${formatPlaceTime(checkIn, originTimeZone ?? destinationTimeZone, 'h:mm A')}`}
      />
      <NoticeItem icon="identification-card-regular" text="Bring a photo ID" />
    </Box>
  );
}

const getPassengerName = ({ title, name, firstName, lastName }: BladePassenger) =>
  [getTravelerProfileTitle(title)?.label ?? title, ...(name ? [name] : [firstName, lastName])]
    .filter(Boolean)
    .join(' ');

export function PassengerDetailsBlock({ passengers }: { passengers: BladePassenger[] }) {
  if (passengers.length === 0) return null;
  return (
    <Box gap="between-sm">
      <Heading.Sm>Passengers</Heading.Sm>
      {passengers.map((passenger, index) => (
        <Card key={`${index} ${passenger.name}`} layout="dense" shadowMode="xSmallBottom">
          <View>
            <Box flexDirection="row" alignItems="center" gap="between-xs" pb="padding-xs">
              <Icon token="user-regular" size="content-sm" />
              <Strong.Xxs mask style={{ flexShrink: 1 }}>
                {getPassengerName(passenger) || `Passenger ${index + 1}`}
              </Strong.Xxs>
            </Box>
            {getPassengerDetails({ ...passenger, phone: formatPhoneNumberIntl(passenger.phone) }).map(
              ({ label, value }) => (
                <ValueLine key={label} label={label} value={value} mask />
              ),
            )}
          </View>
        </Card>
      ))}
    </Box>
  );
}

const PaymentLines = ({ transaction }: { transaction: BladeTransaction }) =>
  getBladeTransactionLineItems(transaction, CurrencyCode.USD).map(({ label, formattedAmount }) => (
    <ValueLine key={label} label={label} value={formattedAmount} />
  ));

const MODIFICATIONS = { BOOKING: 'Booking', CHANGE: 'Change', REFUND: 'Refund after a change', CANCELLATION: 'Refund' };

const getTransactionTitle = (kind: string, { createdAt }: BladeTransaction) =>
  [kind, formatTransactionDate(createdAt)].filter(Boolean).join(' • ');

/** A change or the cancellation of the booking, with what it cost or gave back. */
function ModificationAccordion({ transaction }: { transaction: BladeTransaction }) {
  const styles = useThemedStyles(themedStyles);
  const [isOpen, setIsOpen] = useState(transaction.type === 'CANCELLATION');
  return (
    <View style={styles.change}>
      <PressTarget
        role="button"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={[styles.ends, styles.header]}
      >
        <Strong.Xxs style={{ flexShrink: 1 }}>
          {getTransactionTitle(MODIFICATIONS[transaction.type ?? 'CHANGE'] ?? MODIFICATIONS.CHANGE, transaction)}
        </Strong.Xxs>
        <Icon token={isOpen ? 'caret-up-regular' : 'caret-down-regular'} size="content-xs" color={SECONDARY_COLOR} />
      </PressTarget>
      {isOpen && (
        <View>
          <PaymentLines transaction={transaction} />
        </View>
      )}
    </View>
  );
}

interface PaymentSheetProps {
  sheet: ReturnType<typeof useZelkSheet>;
  transactions: BladeTransaction[];
}

/** The purchase, then every change of the booking. */
function BladeBookedPaymentSheet({ sheet, transactions: [purchase, ...changes] }: PaymentSheetProps) {
  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel="Payment details"
      head={<SheetCloseToolBar title="Payment details" onClose={sheet.close} />}
    >
      <Box gap="between-lg">
        {purchase && (
          <View>
            <Strong.Xxs>{getTransactionTitle(MODIFICATIONS.BOOKING, purchase)}</Strong.Xxs>
            <PaymentLines transaction={purchase} />
            <ValueLine label="Total" value={formatAmount(purchase.totalAmountUsd)} />
          </View>
        )}
        {changes.map((change, index) => (
          <ModificationAccordion key={change.id ?? index} transaction={change} />
        ))}
      </Box>
    </SheetPartial>
  );
}

export const isRefundListed = ({ transactions }: BladeBookingDetails): boolean =>
  transactions.some(({ type }) => type === 'CANCELLATION');

function getPaymentNote(booking: BladeBookingDetails) {
  if (isRefundListed(booking)) return 'See your refund';
  return isInactiveBookingStatus(booking.status) ? 'Paid before it was canceled' : 'See the payment details';
}

/** What the booking cost, with the sheet that breaks it down. */
export function BladePaymentRow({ booking }: { booking: BladeBookingDetails }) {
  const sheet = useZelkSheet();
  const paid = formatBladeAmountPaid(booking, CurrencyCode.USD);
  if (booking.transactions.length === 0) {
    return paid ? (
      <RowGroup title="Payment">
        <ItemRow icon="receipt-regular" title={paid} />
      </RowGroup>
    ) : null;
  }
  return (
    <>
      <RowGroup title="Payment">
        <LinkRow
          icon={booking.paymentSummary.pointsUsed ? 'zelk-coins-fill' : 'receipt-regular'}
          title={paid ?? 'Payment details'}
          note={getPaymentNote(booking)}
          onPress={sheet.open}
        />
      </RowGroup>
      <BladeBookedPaymentSheet sheet={sheet} transactions={booking.transactions} />
    </>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  bullet: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  mark: { marginTop: 2 },
  upgrade: {
    gap: 8,
    padding: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  ends: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  change: { borderTopWidth: 1, borderTopColor: 'theme:element/foreground/contour/divider' },
  header: { minHeight: 48 },
});
