/*
 * Joins what rent, mortgage, lender, card, gym, hotel and other records say about one member into
 * a single list of payments and debts. The list is built anew from those records at each call, and
 * nothing is kept here. An entry that can be stopped carries a function that changes the very
 * record it was made from, which also takes it off the next list. The others have no such function
 * and are marked as drawn outside, already made or owed. Replacing a card is handled here too,
 * because mortgage payments refer to it by uuid and would otherwise lose it.
 */
import type { ScheduledPayment } from '@core/features/payment-schedule/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { formatAccountName } from '@core/services/format/account-number';
import { type Cents, toCents } from '@core/services/format/money';
import { easternDayOf } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { autopaysOf, statusOf, todayOf } from '../autopay/world.ts';
import { billPayHomeOf, billPayHomes, paysLender } from '../bill-pay/homes.ts';
import { cardBalanceOf } from '../books/balances.ts';
import { autopayTimeOf, billingsOf, scheduledOf } from '../card/payments.ts';
import { nextDuesOf } from '../gym/dues.ts';
import { gymAccountOf } from '../gym/membership.ts';
import { unsettledStaysOf } from '../hotels/cancellations.ts';
import { amountDueOf, isClosed, type Loan, type LoanPayment, loans, type Method } from '../mortgage/loan.ts';
import { nextAutopayPayment, totalCentsOf } from '../mortgage/pay.ts';
import { partnerAccountsOf } from '../pay-over-time/plans.ts';
import { bankDebitsOf } from '../rent/failed-debits.ts';
import { openCharges, paymentsIn, sumOf } from '../rent/ledger.ts';
import { trackedByHome } from '../rent/past-payments.ts';
import { virtualAccounts } from '../rent/virtual-account-routes.ts';
import { allRentAccounts } from '../rent/world.ts';
import { homeOf, homesOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';

/** One that somebody else draws, or that was already made, can't be stopped here. */
interface Scheduled extends ScheduledPayment {
  /**
   * Changes the live record behind the entry, not the entry itself, so a list read earlier still
   * shows the payment after it was stopped.
   */
  stop?: () => void;
}

/**
 * A source with nothing to tell returns an empty list, since the results are simply joined.
 */
type Source = (world: World, memberId: string) => Scheduled[];

/** Which of the wallet's accounts has this uuid. */
function accountNamed(world: World, memberId: string, uuid: string) {
  // Bank accounts are matched by accountId and cards by uuid, and what comes back is the wallet's
  // own id. A uuid that fits neither leaves both fields undefined, and the payment is listed
  // without an account.
  const { bankAccounts, creditCards } = accountsOf(world, memberId).wallet;
  return {
    bankAccountId: bankAccounts.find(({ accountId }) => accountId === uuid)?.id,
    cardId: creditCards.find((card) => card.uuid === uuid)?.id,
  };
}

const rentAutopays: Source = (world, memberId) =>
  autopaysOf(world, memberId).map((autopay) => {
    // A home that is no longer connected gives undefined, and the entry then has no payee but
    // keeps its unitUuid.
    const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === autopay.unitUuid);
    // Beside a mortgage, a check pays the association's dues.
    const isRent = !paysLender(billPayHomeOf(world, memberId, autopay.unitUuid));
    // The payee is the property's name for a home in the network and the landlord's name for
    // others, with the first address line where that name is missing. The account goes under
    // bankAccountId for ACH and under cardId for other methods.
    return {
      id: autopay.id,
      title: isRent ? 'Rent autopay' : 'Check autopay',
      isAutopay: true,
      unitUuid: autopay.unitUuid,
      payee: (home?.inNetwork ? home.propertyName : home?.landlord?.name) ?? home?.lineOne,
      amountCents: autopay.amountCents as Cents | undefined,
      // One that waits for the rest of the household has no next run yet.
      date: statusOf(world, autopay) === 'ACTIVE' ? autopay.nextRun : undefined,
      [autopay.method === 'ACH' ? 'bankAccountId' : 'cardId']: autopay.accountId,
      // The autopay is switched off and its record stays, unlike the mortgage autopays, which are
      // taken off their loan.
      stop() {
        autopay.isOn = false;
      },
    };
  });

const lenderAutopays: Source = (world, memberId) =>
  Object.entries(billPayHomes(world)[memberId] ?? {}).flatMap(([unitUuid, { loans: lenderLoans }]) =>
    lenderLoans.flatMap((loan) => {
      const { autopay } = loan;
      // flatMap takes an empty list as well as a single object, so a loan without autopay just
      // drops out.
      if (!autopay) return [];
      return {
        id: autopay.id,
        title: 'Mortgage autopay',
        isAutopay: true,
        unitUuid,
        payee: formatAccountName(loan.billerName, loan.loanNumberLastFour),
        amountCents: autopay.amountCents,
        date: autopay.nextPaymentDate,
        ...accountNamed(world, memberId, autopay.paymentMethodId),
        // Has to write to the loan. The autopay constant above is only a reference, and the loan
        // would keep its autopay if just that were dropped.
        stop() {
          loan.autopay = undefined;
        },
      };
    }),
  );

/**
 * One loan can give several entries at once: the next autopay, each one-time payment, an autopay
 * set up elsewhere and an overdue amount.
 */
function ofLoan(world: World, loan: Loan): Scheduled[] {
  // Found through the connected homes. Once the home is gone from there this is undefined, and
  // stopping by home no longer reaches the loan, so payments have to be stopped while the home is
  // still connected.
  const unitUuid = homesOf(world, loan.memberId).connected.find(({ loanUuid }) => loanUuid === loan.id)?.uuid;
  const describe = (title: string, payment: LoanPayment) => ({
    id: payment.id,
    title,
    unitUuid,
    payee: 'UWM',
    amountCents: totalCentsOf(payment) as Cents,
    date: payment.date,
    ...accountNamed(world, loan.memberId, payment.method.accountId),
  });
  const next = nextAutopayPayment(loan);
  // Scheduled payments from another source are left out here. Autopay is represented by the single
  // next payment above.
  const oneTime = loan.payments.filter(({ status, source }) => status === 'scheduled' && source === 'ONE_TIME');
  const external = loan.externalAutopay;
  // The days are texts such as 2027-04-01, which sort in the order of time. A payment due that day
  // is late from 2027-04-02 on, and a closed loan is never late.
  const isLate = loan.nextDue < todayOf(world) && !isClosed(loan);
  return [
    ...(next
      ? [
          {
            ...describe('Mortgage autopay', next),
            isAutopay: true,
            stop() {
              loan.autopay = undefined;
            },
          },
        ]
      : []),
    ...oneTime.map((payment) => ({
      ...describe('Mortgage payment', payment),
      // Any status other than 'scheduled' fails the filter above, so the payment stays on the loan
      // but leaves the list.
      stop() {
        payment.status = 'cancellation completed';
      },
    })),
    ...(external
      ? [
          {
            id: `external-${loan.id}`,
            title: 'Autopay set up with UWM',
            unitUuid,
            date: external.nextPaymentDate,
            isOutside: true,
          },
        ]
      : []),
    ...(isLate
      ? [
          {
            id: `late-${loan.id}`,
            title: 'Mortgage payment',
            unitUuid,
            payee: 'UWM',
            amountCents: toCents(amountDueOf(loan).total.amount),
            date: loan.nextDue,
            isOwed: true,
          },
        ]
      : []),
  ];
}

const mortgagePayments: Source = (world, memberId) =>
  Object.values(loans(world))
    .filter((loan) => loan.memberId === memberId)
    .flatMap((loan) => ofLoan(world, loan));

const cardPayments: Source = (world, memberId) =>
  billingsOf(world, memberId).flatMap((billing) => {
    const { autopay, account } = billing;
    // The date is the first ten characters of the timestamp: 2027-03-20T12:00:00.000Z gives
    // 2027-03-20. Billing keeps the bank account as text, and the list needs the wallet's number.
    // No home is named, so removing one leaves card payments alone.
    const oneTime = scheduledOf(billing).map((payment) => ({
      id: payment.paymentId,
      title: 'Zelk Card payment',
      amountCents: payment.cents as Cents,
      date: payment.scheduledAt.slice(0, 10),
      bankAccountId: Number(payment.bankAccountId),
      stop() {
        payment.status = 'CANCELED';
      },
    }));
    if (!autopay) return oneTime;
    const next = {
      id: `card-autopay-${account.accountId}`,
      title: 'Zelk Card autopay',
      isAutopay: true,
      amountCents: autopay.cents as Cents | undefined,
      date: autopayTimeOf(autopay).slice(0, 10),
      bankAccountId: Number(autopay.bankAccountId),
      // Clears the autopay on the billing itself. One-time payments are separate entries and go on
      // unless they are stopped too.
      stop() {
        billing.autopay = undefined;
      },
    };
    return [next, ...oneTime];
  });

/** A landlord's bank draws on its numbers at any time. */
const virtualAccount: Source = (world, memberId) => {
  // This is the stored record, not a copy, so the delete in stop really takes the numbers away.
  const accounts = virtualAccounts(world)[memberId] ?? {};
  return Object.entries(accounts).flatMap(([unitUuid, { accountNumber, paymentPartyId, paymentPartyType } = {}]) => {
    // Numbers are listed only for a home whose bill pay is marked as having had them. There is no
    // amount and no date to give, as the landlord's side decides both.
    if (!accountNumber || !billPayHomeOf(world, memberId, unitUuid).hasHadNumbers) return [];
    return {
      id: `virtual-account-${accountNumber}`,
      title: 'Payments from your Zelk account numbers',
      unitUuid,
      [paymentPartyType === 'BANK_ACCOUNT' ? 'bankAccountId' : 'cardId']: Number(paymentPartyId),
      stop() {
        delete accounts[unitUuid];
      },
    };
  });
};

const installments: Source = (world, memberId) => {
  const { livblePlan = [], livbleUnitId } = partnerAccountsOf({ world, memberId });
  // The plan names its home by id, while the list uses uuids, so it is translated here.
  const unitUuid = homesOf(world, memberId).connected.find(({ id }) => id === livbleUnitId)?.uuid;
  const unpaid = livblePlan.filter(({ isPaid }) => !isPaid);
  // The day is taken in Eastern time, which can be one day before the UTC day of the same instant.
  return unpaid.map(({ dueAt, amountCents }) => ({
    id: `livble-${dueAt}`,
    title: 'Livble installment',
    unitUuid,
    amountCents: amountCents as Cents,
    date: easternDayOf(new Date(dueAt)),
    isOutside: true,
  }));
};

const bankDebits: Source = (world, memberId) =>
  bankDebitsOf(world, memberId).map((debit) => ({ ...debit, isAlreadyMade: true }));

const hotelStays: Source = (world, memberId) =>
  unsettledStaysOf(world, memberId).map(({ id, hotelName, cents, checkOutDate, cardId }) => ({
    id,
    title: `Stay at ${hotelName}`,
    amountCents: cents as Cents,
    date: checkOutDate,
    cardId,
    isOutside: true,
  }));

const gymDues: Source = (world, memberId) => {
  // Only the next dues are listed, not those of later months, and nothing is listed if there are
  // none to come.
  const next = nextDuesOf(gymAccountOf(world, memberId));
  if (!next) return [];
  return [
    {
      id: `gym-dues-${next.nextDate}`,
      title: `${next.club.name} dues`,
      amountCents: next.cents,
      date: next.nextDate,
      [next.paysWith === 'bank' ? 'bankAccountId' : 'cardId']: next.accountId,
      isOutside: true,
    },
  ];
};

/** The properties still wait for it, also once the member no longer sees the home. */
const lateRent: Source = (world, memberId) =>
  allRentAccounts(world)
    .filter((known) => known.memberId === memberId)
    .flatMap(({ unitUuid = homeOf(world, memberId)?.uuid, account }) => {
      const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === unitUuid);
      // Pending payments are handed in so that money on its way isn't counted as owed again. Of
      // what stays open, only charges dated before today are late: on 21 April one of 1 April
      // counts and one of 1 May doesn't.
      const late = openCharges(account, paymentsIn(account, 'PENDING')).filter(({ date }) => date < todayOf(world));
      if (!home || late.length === 0) return [];
      // All late charges of a home become one entry, with their sum and the date of the first of
      // them.
      return {
        id: `late-rent-${unitUuid}`,
        title: 'Rent',
        payee: home.propertyName,
        unitUuid,
        amountCents: sumOf(late) as Cents,
        date: late[0]?.date,
        isOwed: true,
      };
    });

/** Nobody collects these by themselves, and closing the account doesn't settle them. */
const debts: Source = (world, memberId) => {
  // Only open invoices count. One without line items is named after a returned payment, and one
  // without a due day is listed with no date.
  const invoices = trackedByHome(world, memberId).flatMap(([unitUuid, records]) =>
    records.invoices
      .filter(({ status }) => status === 'open')
      .map(({ id, lineItems, amountRemainingCents, dueAt }) => ({
        id,
        title: `Invoice for ${lineItems?.[0]?.description ?? 'a returned payment'}`,
        unitUuid,
        amountCents: amountRemainingCents,
        date: dueAt && easternDayOf(new Date(dueAt)),
        isOwed: true,
      })),
  );
  const cards = accountsOf(world, memberId).wallet.creditCards.filter(({ isZelkCard }) => isZelkCard);
  const debits = bankDebitsOf(world, memberId);
  // A balance of 900_00 with a debit of 300_00 under way for the same card is listed as 600_00,
  // since the debit has an entry of its own. Without this the 300_00 would appear twice.
  const balances = cards.map(({ id, cardNumberLastFour }) => ({
    id: `card-balance-${id}`,
    title: `Zelk Card ••••${cardNumberLastFour} balance`,
    // The bank collects its part by itself.
    amountCents: (cardBalanceOf(world, memberId, id) -
      sumOf(debits.filter(({ paidCardId }) => paidCardId === id))) as Cents,
    isOwed: true,
  }));
  // A card that is paid off, in credit or fully covered by debits under way has nothing owed and
  // is left out.
  return [...invoices, ...balances.filter(({ amountCents }) => amountCents > 0)];
};

/**
 * The order here is the order of the list, and the tests compare titles in it. A source added here
 * is also reached when an account is closed or a home removed, so its entries need a stop if they
 * can be ended.
 */
const SOURCES = [
  rentAutopays,
  mortgagePayments,
  lenderAutopays,
  virtualAccount,
  cardPayments,
  installments,
  bankDebits,
  hotelStays,
  gymDues,
  lateRent,
  debts,
];

/** All that will still draw money from the member, and what they owe. What is shown and what is stopped come from this one list. */
export const scheduledPaymentsOf = (world: World, memberId: string) =>
  SOURCES.flatMap((source) => source(world, memberId));

/** Of one home, or all. */
export function stopScheduledPayments(world: World, memberId: string, unitUuid?: string) {
  // The list is complete before the first stop runs, so records can be changed or deleted along
  // the way without an entry being skipped.
  for (const payment of scheduledPaymentsOf(world, memberId)) {
    // When a home is given, entries without a unitUuid, such as card payments, don't match and go
    // on.
    if (unitUuid === undefined || payment.unitUuid === unitUuid) payment.stop?.();
  }
}

/** A mortgage payment names its card by an id that a replacement changes. It goes on with the new card. */
export function moveToReplacement(world: World, memberId: string, formerId: string, card: WalletCreditCard) {
  const move = (scheduled: { method: Method }) => {
    if (scheduled.method.accountId !== formerId) return;
    // Sets a new object instead of changing the old one, so anything else that holds the same
    // method keeps the former card.
    scheduled.method = { ...scheduled.method, accountId: card.uuid, lastFour: card.cardNumberLastFour };
  };
  for (const loan of Object.values(loans(world)).filter((known) => known.memberId === memberId)) {
    if (loan.autopay) move(loan.autopay);
    // Only payments still to come move. The others keep the card they were made with.
    loan.payments.filter(({ status }) => status === 'scheduled').forEach(move);
  }
  for (const { loans: lenderLoans } of Object.values(billPayHomes(world)[memberId] ?? {})) {
    for (const { autopay } of lenderLoans) {
      // The lender's autopay holds nothing but the uuid, so there are no last four digits to
      // update.
      if (autopay?.paymentMethodId === formerId) autopay.paymentMethodId = card.uuid;
    }
  }
}
