/*
 * Describes, as plain data, the screens a member goes through when a rent payment couldn't be
 * confirmed. The first step offers two ways on: choosing bank transactions, or giving a reason why
 * the month was different. Six of the eight reasons lead to a step that only asks for confirmation
 * and sends an amendment. The other two, a lasting rent cut and an early move-out, need a value
 * from the member and so lead to steps drawn by a component. The confirmation and error steps at
 * the end report how a request went.
 */
import type {
  MessageStep,
  PaymentAmendmentAction,
  StepAction,
  VerificationFlow,
} from '@core/features/rent-reporting/types';

const done: StepAction = { kind: 'close', label: 'Done' };
/**
 * Offered on both error steps, so a member who is stuck can reach a person.
 */
const help: StepAction = { kind: 'concierge', label: 'Get help' };

/**
 * Builds a step for a reason that needs nothing but a confirmation. Its one button carries the
 * amendment together with the step for a request that went through. The amendment has to be one
 * that the amendments route accepts without further fields, since the button supplies no date or
 * amount.
 */
const declare = (amendment: PaymentAmendmentAction, title: string, content: string): MessageStep => ({
  type: 'info',
  title,
  content,
  actions: [{ kind: 'amend', amendment, stepId: 'asyncRequestSuccess', label: 'Confirm' }],
});

/**
 * Steps refer to each other by their keys in this object, so renaming a key means changing each
 * stepId that names it. A step of type client_only holds just the name of a component, and where
 * it leads isn't written here. The promises in the texts must match what the amendments route
 * does: a free month is stored with an amount of zero, a payment made directly to the landlord
 * stays pending, and the other confirmed reasons keep the period's amount.
 */
export const VERIFICATION_FLOW: VerificationFlow = {
  steps: {
    paymentVerification: {
      type: 'info',
      title: 'Let’s verify your rent payment',
      content: `
        We couldn’t confirm one of your payments, so we haven’t reported it yet. You can:

        - Choose the payment from a linked bank account
        - Tell us why that month was different

        We only report on-time payments, so this won’t hurt your credit.`,
      actions: [
        { kind: 'next', stepId: 'chooseBankAccount', label: 'Verify with my bank' },
        { kind: 'next', stepId: 'chooseReason', label: 'That month was different' },
      ],
    },
    chooseBankAccount: { type: 'client_only', component: 'ChooseBankAccount' },
    chooseTransactions: { type: 'client_only', component: 'ChooseTransactions' },
    longTermConcession: { type: 'client_only', component: 'LongTermConcession' },
    earlyLeaseCompletion: { type: 'client_only', component: 'EarlyLeaseCompletion' },
    chooseReason: {
      type: 'single_option_selection',
      title: 'What was different?',
      options: [
        { label: 'I had a free month', stepId: 'freeMonth' },
        { label: 'I had a one-time discount', stepId: 'discountedMonth' },
        { label: 'My rent was lower for a few months', stepId: 'shortTermConcession' },
        { label: 'My rent went down for good', stepId: 'longTermConcession' },
        { label: 'I paid my landlord directly', note: 'By cash or money order', stepId: 'paidDirect' },
        { label: 'I prepaid my last month', stepId: 'lastMonthPaid' },
        { label: 'Zelk Protect covered it', stepId: 'protectForgiveness' },
        { label: 'I moved out early', stepId: 'earlyLeaseCompletion' },
      ],
    },
    freeMonth: declare('FREE_MONTH_OF_RENT', 'Confirm your free month', 'We’ll report that **no rent was due**.'),
    discountedMonth: declare(
      'DISCOUNTED_MONTH_OF_RENT',
      'Confirm your discount',
      'We’ll report the month as **paid as agreed**. Your regular rent stays the same.',
    ),
    shortTermConcession: declare(
      'SHORT_TERM_CONCESSION',
      'Confirm your temporary rent',
      'We’ll report the month as **paid as agreed**. Your regular rent stays the same.',
    ),
    paidDirect: declare(
      'PAID_DIRECT_TO_LANDLORD',
      'Confirm you paid your landlord',
      'We’ll check with your landlord before we report this payment.',
    ),
    lastMonthPaid: declare(
      'LAST_MONTH_RENT_ALREADY_PAID',
      'Confirm your prepaid month',
      'We’ll report the month as **paid in advance**.',
    ),
    protectForgiveness: declare(
      'ZELK_PROTECT_FORGIVENESS',
      'Confirm your covered payment',
      'We’ll report the month as **paid as agreed**.',
    ),
    verifiedTransactionsSuccess: {
      type: 'confirmation',
      title: 'Payment verified',
      content: 'We’ll include it in our next report to the credit bureaus.',
      actions: [done],
    },
    updateLeaseEndDateConfirmation: {
      type: 'confirmation',
      title: 'Lease end date updated',
      content: 'We won’t report any rent after the day you moved out.',
      actions: [done],
    },
    asyncRequestSuccess: {
      type: 'confirmation',
      title: 'Thanks for letting us know',
      content: 'You can follow this payment in your reporting history.',
      actions: [done],
    },
    paymentVerificationPendingError: {
      type: 'error',
      title: 'We need a closer look',
      content: 'Those transactions don’t add up to your rent. We’ll review them and update your reporting history.',
      actions: [done, help],
    },
    asyncRequestError: {
      type: 'error',
      title: 'We couldn’t confirm that',
      content: 'Something went wrong on our end. Please try again.',
      actions: [{ kind: 'back', label: 'Try again' }, help],
    },
  },
};
