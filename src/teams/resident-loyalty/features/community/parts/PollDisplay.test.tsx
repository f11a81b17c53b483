import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { computePollVoteState } from '../polls';
import { PollDisplay } from './PollDisplay';

const options = [
  { id: 'a', text: 'Rooftop movie' },
  { id: 'b', text: 'Pasta class' },
];

/** The member's own vote comes with the counts. */
const poll = (counts: Record<string, number>, own?: string) => (
  <ThemeProvider>
    <PollDisplay
      showResults={false}
      pollVoteState={computePollVoteState({
        id: 'poll',
        options,
        vote_counts_by_option: counts,
        own_votes: own ? [{ option_id: own }] : [],
      })}
    />
  </ThemeProvider>
);

test('a screen reader says the result after a vote, and nothing while others vote', () => {
  const { rerender } = render(poll({ a: 1, b: 2 }));
  rerender(poll({ a: 1, b: 3 }, 'b'));
  const result = screen.getByText('Pasta class: 75% • 3 votes');
  expect(result.closest('[aria-live=polite]')).toBeTruthy();
  rerender(poll({ a: 2, b: 3 }, 'b'));
  expect(screen.getByText('Pasta class: 75% • 3 votes')).toBe(result);
});
