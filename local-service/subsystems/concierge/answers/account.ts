/*
 * Answers questions about rent or mortgage, points and the Zelk Card from the member's current
 * records. A rent answer starts with the chosen home, which leads to a loan, a rent ledger or a
 * portal balance, then adds autopays for other homes and puts unsettled returned payments in
 * front. Rent, mortgage and card answers share one description of autopay, which looks a scheduled
 * payment up by id. Each answer only reads data and returns text with cards that lead to the right
 * page.
 */
import type { ResidentUnit } from '@core/features/residence/types';
import { formatCents, toCents } from '@core/services/format/money';
import { scheduledPaymentsOf } from '../../account/scheduled-payments.ts';
import { autopaysOf } from '../../autopay/world.ts';
import { hasMortgage } from '../../bill-pay/homes.ts';
import { portalBalanceOf } from '../../bill-pay/portal-payments.ts';
import { balancesOf } from '../../books/balances.ts';
import { accountSummaryOf, centsOfMoney, freezeOf } from '../../card/account.ts';
import { creditAccountsOf } from '../../card/cards.ts';
import { amountDueOf, isClosed, loanOf } from '../../mortgage/loan.ts';
import { nextAutopayPayment } from '../../mortgage/pay.ts';
import { dueOf, openCharges, paymentsIn } from '../../rent/ledger.ts';
import { trackedByHome } from '../../rent/past-payments.ts';
import { rentOf } from '../../rent/world.ts';
import { homeOf, homesOf } from '../../residence/homes.ts';
import { accountsOf } from '../../wallet/accounts.ts';
import { screenCard } from '../cards.ts';
import type { Question, Reply } from './types.ts';

const count = (value: number) => value.toLocaleString('en-US');
/**
 * A date without a time is read as midnight UTC, so it's printed in UTC too. In a zone west of it,
 * 2030-03-01 would come out as February 28.
 */
const monthAndDay = (date: string) =>
  new Date(date).toLocaleDateString('en-US', { month: 'long', day: 'numeric', timeZone: 'UTC' });

const rentTab = (title: string) => screenCard({ title, icon: 'house-simple-fill' }, 'Go to your home', 'rent');

/** As on the Rent tab, autopay isn't said to pay if it can't. */
function describeAutopay({ world, memberId }: Question, autopayId: string | undefined, name = 'Autopay'): string {
  // An undefined id finds nothing, so callers can pass a missing autopay straight in and get "is
  // off". The checks below run from the most basic obstacle to the last one.
  const next = scheduledPaymentsOf(world, memberId).find(({ id }) => id === autopayId);
  if (!next) return `${name} is off.`;
  const { bankAccountId, cardId } = next;
  const { bankAccounts, creditCards } = accountsOf(world, memberId).wallet;
  // The bank account wins if both ids are set. A method that has left the wallet, or no method at
  // all, matches nothing and gets this message.
  if (![...bankAccounts, ...creditCards].some(({ id }) => id === (bankAccountId ?? cardId))) {
    return `${name} is on, but it can’t pay until you choose another payment method.`;
  }
  if (cardId !== undefined && freezeOf(world, memberId, cardId)) return `${name} can’t pay with a frozen Zelk Card.`;
  // The absence of a date is the only sign used here that the household's shares don't add up.
  if (!next.date) return `${name} can’t pay until your household’s shares add up to 100%.`;
  return `${name} is on, and runs next on ${monthAndDay(next.date)}.`;
}

function answerMortgage(question: Question, { loanUuid }: ResidentUnit): Reply {
  const { world, memberId } = question;
  const loan = loanOf(world, memberId, loanUuid);
  // Returns before the amount, due date and autopay are read, as none of them should be mentioned
  // for a closed loan.
  if (isClosed(loan)) return { text: 'There’s **nothing due** on your mortgage.', cards: [rentTab('Your mortgage')] };
  const { total } = amountDueOf(loan);
  // Only a scheduled payment for the coming installment counts. One meant for another installment
  // would make the sentence about the due amount wrong.
  const own = loan.payments.find(({ status, installment }) => status === 'scheduled' && installment === loan.nextDue);
  const ownLine = own ? ` You’ve scheduled it for ${monthAndDay(own.date)}.` : '';
  const autopayLine = describeAutopay(question, nextAutopayPayment(loan)?.id);
  const amount = formatCents(toCents(total.amount));
  return {
    text: `Your next monthly payment is **${amount}**, due **${monthAndDay(loan.nextDue)}**.${ownLine} ${autopayLine}`,
    cards: [rentTab(`${amount} mortgage payment`)],
  };
}

/** Whoever has moved may still pay for the former home. */
function describeOtherAutopays(question: Question): string[] {
  const { world, memberId } = question;
  const { connected, currentUuid } = homesOf(world, memberId);
  // With no current home, all connected homes count as others, so their autopays are still
  // described.
  const others = connected.filter(({ uuid }) => uuid !== currentUuid);
  // A payment that isn't an autopay, or isn't for one of these homes, yields an empty list, which
  // flattening removes.
  return scheduledPaymentsOf(world, memberId).flatMap(({ id, title, isAutopay, unitUuid }) => {
    const home = isAutopay && others.find(({ uuid }) => uuid === unitUuid);
    return home ? describeAutopay(question, id, `${title} for ${home.lineOne}`) : [];
  });
}

/** As on the Rent tab, what a returned payment has left to pay comes first. */
export function answerRent(question: Question): Reply {
  const { text: balance, cards = [] } = describeHomeBalance(question);
  const home = homeOf(question.world, question.memberId);
  // The list of connected homes includes the current one, so it takes at least two for the answer
  // to say which home it means.
  const hasOthers = home && homesOf(question.world, question.memberId).connected.length > 1;
  const text = [
    ...(hasOthers ? [`Here’s what I see for **${home.lineOne}**.`] : []),
    balance,
    ...describeOtherAutopays(question),
    ...(hasOthers ? ['To see what’s due for another home, switch to it on the Rent tab.'] : []),
  ].join(' ');
  // Covers the invoices of all tracked homes, not only the current one, since the settling page
  // isn't tied to a home here.
  const invoices = trackedByHome(question.world, question.memberId)
    .flatMap(([, records]) => records.invoices)
    .filter(({ status }) => status === 'open');
  if (invoices.length === 0) return { text, cards };
  // An invoice without a remaining amount adds 0: 5000 cents and a missing amount make 5000.
  const owed = formatCents(invoices.reduce((sum, { amountRemainingCents = 0 }) => sum + amountRemainingCents, 0));
  return {
    text: `You have **${owed}** to settle because your bank returned a payment. ${text}`,
    cards: [screenCard({ title: `${owed} to settle`, icon: 'receipt-fill' }, 'Settle now', 'rent/invoices'), ...cards],
  };
}

/**
 * Undefined means the balance isn't known, which must not be read as nothing due. Zero or a
 * negative balance does mean nothing is due.
 */
function describePortal(balanceCents: number | undefined): string {
  if (balanceCents === undefined) {
    return 'I can’t see a balance for your home, but you can still pay through Zelk and earn points.';
  }
  if (balanceCents <= 0) return 'There’s **nothing due** in your property portal.';
  return `Your property portal shows a balance of **${formatCents(balanceCents)}**.`;
}

function describeHomeBalance(question: Question): Reply {
  const { world, memberId } = question;
  const home = homeOf(world, memberId);
  // Has to come before the next check, or a member with homes but none chosen would be told to add
  // one.
  if (!home && homesOf(world, memberId).connected.length > 0) {
    return { text: 'Choose your home on the Rent tab first.', cards: [rentTab('Your homes')] };
  }
  if (!home) {
    const card = screenCard({ title: 'Add your home', icon: 'house-simple-fill' }, 'Get started', 'my-home/add');
    return { text: 'You haven’t added a home yet. Once you do, you can pay for it and earn points.', cards: [card] };
  }
  // A mortgage home without a linked loan goes on to the ledger and portal below.
  if (home.isMortgage && home.loanUuid) return answerMortgage(question, home);
  const account = rentOf(world, memberId, world.now());
  if (!account?.charges.length) {
    const text = describePortal(portalBalanceOf(question));
    // An owner may have one for the mortgage and one for their association’s dues.
    const autopays = scheduledPaymentsOf(world, memberId).filter(
      ({ isAutopay, unitUuid }) => isAutopay && unitUuid === home.uuid,
    );
    // Each autopay is named by its title to tell them apart. With none, nothing is said about
    // autopay.
    const lines = autopays.map(({ id, title }) => describeAutopay(question, id, title));
    return { text: [text, ...lines].join(' '), cards: [rentTab(home.propertyName ?? 'Your home')] };
  }

  const autopay = autopaysOf(world, memberId).find(({ unitUuid }) => unitUuid === home.uuid);
  const autopayLine = describeAutopay(question, autopay?.id);

  const dueCents = dueOf(account);
  // Pending payments are passed in, so charges they cover can drop out. The date comes from the
  // first charge left; if there's none, the answer is that nothing is due, even with a positive
  // balance.
  const dueDate = openCharges(account, paymentsIn(account, 'PENDING'))[0]?.date;
  if (dueCents <= 0 || !dueDate) {
    const card = screenCard({ title: 'Payment history', icon: 'receipt-fill' }, 'See payments', 'rent/payments');
    return { text: `There’s **nothing due** for your home right now. ${autopayLine}`, cards: [card] };
  }
  const subtitle = `Due ${monthAndDay(dueDate)}`;
  return {
    text: `Your balance is **${formatCents(dueCents)}**, due **${monthAndDay(dueDate)}**. ${autopayLine}`,
    cards: [screenCard({ title: formatCents(dueCents), subtitle, icon: 'house-simple-fill' }, 'Pay rent', 'rent/pay')],
  };
}

export function answerPoints({ world, memberId }: Question): Reply {
  const { points, pendingPoints, zelkCashCents } = balancesOf(world, memberId);
  const pending = pendingPoints > 0 ? `, with ${count(pendingPoints)} more on the way` : '';
  // The empty entry becomes a blank line, which sets the list apart from the sentence in Markdown.
  const lines = [
    `You have **${count(points)} points**${pending}, and **${formatCents(zelkCashCents)}** in Zelk Cash. You can use points to:`,
    '',
    '- Transfer to an airline or hotel partner',
    hasMortgage({ world, memberId }) ? '- Pay down your mortgage' : '- Cover part of your rent',
    '- Shop with points',
  ];
  const card = {
    title: `${count(points)} points`,
    subtitle: 'What you’ve earned and spent',
    icon: 'dollar-coins-fill',
  };
  return { text: lines.join('\n'), cards: [screenCard(card, 'See activity', 'rewards/activity')] };
}

/**
 * One shared object goes to every member without a card, so callers must not change it.
 */
const CARD_OFFER: Reply = {
  text: 'You don’t have a Zelk Card yet. Everyday spending earns points, and unlocks points on your rent or mortgage.',
  cards: [screenCard({ title: 'The Zelk Card', icon: 'credit-card-fill' }, 'Compare cards', 'wallet/card/choose')],
};

/** For an answer about the member's card; a member without one hears about the offer. */
export const aboutCard = (text: string, title: string, label: string, page: string) => (question: Question) => {
  // The texts are fixed when the answerer is set up, and the card is looked up for each question.
  // It's the first card of the first account; if either is missing, the prepared text is dropped
  // for the offer.
  const [account] = creditAccountsOf(question.world, question.memberId);
  const cardId = account?.cards[0]?.cardId;
  if (!cardId) return CARD_OFFER;
  return { text, cards: [screenCard({ title, icon: 'credit-card-fill' }, label, `wallet/cards/${cardId}/${page}`)] };
};

export function answerCard(question: Question): Reply {
  const { world, memberId } = question;
  const [account] = creditAccountsOf(world, memberId);
  if (!account) return CARD_OFFER;
  const { currentBalance, availableCredit, minimumPaymentDue, paymentDueDate } = accountSummaryOf(
    world,
    memberId,
    account,
  );
  // The names on the left follow the order of the amounts on the right, so change both together. A
  // missing amount counts as 0.
  const [balance = 0, available = 0, minimum = 0] = [currentBalance, availableCredit, minimumPaymentDue].map(
    (amount) => (amount ? centsOfMoney(amount) : 0),
  );
  const due =
    minimum > 0 && paymentDueDate
      ? `Your minimum payment of **${formatCents(minimum)}** is due ${monthAndDay(paymentDueDate)}.`
      : 'No payment is due right now.';
  // The id is built to equal that of the card's scheduled payment. If the two forms differed,
  // autopay would be reported as off.
  const autopayLine = describeAutopay(question, `card-autopay-${account.accountId}`);
  const text = `Your Zelk Card balance is **${formatCents(balance)}**, with ${formatCents(available)} available. ${due} ${autopayLine}`;
  // Zero or a credit balance leaves nothing to pay, so the card leads to the transactions instead.
  if (balance > 0) return aboutCard(text, `${formatCents(balance)} balance`, 'Make a payment', 'pay')(question);
  return aboutCard(text, 'Zelk Card', 'See transactions', 'transactions')(question);
}
