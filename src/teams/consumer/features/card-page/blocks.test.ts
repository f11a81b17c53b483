import type { ZelkCard } from '@core/features/zelk-card/types';
import { blocksOf } from './blocks';

test.each([
  [{}, ['CardSummaryBlock', 'CardHolderActivationOffers']],
  [
    { role: 'OWNER', isActivated: false },
    ['TransitionCardDetailsBlock', 'CardSummaryBlock', 'CardHolderActivationOffers'],
  ],
  [{ role: 'PARTNER', isActivated: true }, ['AuthorizedUserCardSummaryBlock']],
])('the page of the card %j has %j', (card, expected) => {
  const told: string[] = [
    'TransitionCardDetailsBlock',
    'CardSummaryBlock',
    'AuthorizedUserCardSummaryBlock',
    'CardHolderActivationOffers',
  ];
  expect(blocksOf(card as ZelkCard).filter((block) => told.includes(block))).toEqual(expected);
});
