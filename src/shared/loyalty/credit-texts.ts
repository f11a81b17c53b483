import { credit_strings } from '@core/features/loyalty-credits/texts';

export const EMPTY_TEXTS = {
  unredeemed: { title: credit_strings.NO_CREDITS, text: 'Credits from your status and from offers will show up here.' },
  redeemed: { title: 'No past credits', text: 'Used and expired credits will show up here.' },
};

/** For guests, in place of the personal part of a rewards screen. */
export const INVITATIONS = {
  points: { title: 'Turn rent into rewards', text: 'Sign in to see your points and what they’re worth.' },
  credits: { title: 'Put your Zelk Cash to work', text: 'Sign in to redeem it for credits with our partners.' },
  status: { title: 'See where you stand', text: 'Sign in to track your progress toward the next tier.' },
};
