import type { VerificationFailure } from './use-card-verification';

/** For whoever has left before the issuer could ask them. */
export const UNCONFIRMED = {
  title: 'Your card isn’t in your wallet yet',
  text: 'Your card issuer wants to confirm that it’s you. Add the card again to finish.',
};

export const FAILURES: Record<VerificationFailure, { title: string; text: string }> = {
  refused: {
    title: 'We couldn’t verify your card',
    text: 'Your card wasn’t added. Try another card, or call the number on the back of this one.',
  },
  undecided: {
    title: 'Your card issuer didn’t respond',
    text: 'Your card wasn’t added. Please try again.',
  },
  unreached: {
    title: 'We couldn’t reach your card issuer',
    text: 'Your card isn’t in your wallet yet. Check your connection and try again.',
  },
};
