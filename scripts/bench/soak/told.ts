/** What the app can say after a press, beside the receipt. */
export const TOLD = {
  /** On the last evening of a month, gift cards remind of the member day, at times just before the press. */
  reminder: /Vellora starts tomorrow/,
  identity: /Verify your identity|Verify it’s you/,
  'not sent': /Something changed|We couldn’t confirm the details/,
  'check given up': /We couldn’t confirm it’s you/,
  'went through earlier': /Your earlier attempt went through|You’ve already done this/,
  'earlier one open': /An earlier attempt is still pending/,
  question: /Pay without Zelk Mastercard|Proceed with payment|Pay \$[\d,.]+ anyway|Yes, confirm & pay/,
  refused:
    /didn’t go through|[Ss]omething went wrong|Could not process|No points were moved|We didn’t book|Too many attempts|check just changed|account is frozen/,
  /** Last, since a notice of an earlier press says it as well. */
  unknown: /may still be going through/,
};

export type Told = keyof typeof TOLD | 'receipt';

/** The answers that go on with the payment. */
export const GO_ON =
  /^(Pay without Zelk Mastercard|Proceed with payment|Pay \$[\d,.]+ anyway|Yes, confirm & pay|Continue anyway)$/;
/** Closes what the app has said. */
export const CLOSE = /^(Got it|OK|Not now)$/;

/** What a checkout says of an earlier press that it has looked up. */
export const NOTICES = { made: /Your [a-z ]+ went through|You’ve paid at/, failed: /Your [a-z ]+ didn’t go through/ };
