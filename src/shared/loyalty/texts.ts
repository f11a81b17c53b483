import { credit_strings } from '@core/features/loyalty-credits/texts';

export const EMPTY_TEXTS = {
  unredeemed: { title: credit_strings.NO_CREDITS, text: 'Credits from your status and from offers will show up here.' },
  redeemed: { title: 'No past credits', text: 'Used and expired credits will show up here.' },
};
