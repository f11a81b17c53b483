import { expectPrompts, showPrompt } from '@core/services/submission/prompts';
import { fireEvent, render, screen } from '@testing-library/react';
import { SubmissionHost } from './SubmissionHost';

test('the answer to a press in the first moments waits for the host', async () => {
  expectPrompts();
  const isConfirmed = showPrompt({ kind: 'changed', message: 'The total is now $97.99.' });
  render(<SubmissionHost />);

  await screen.findByText('Something changed', undefined, { timeout: 4000 });
  fireEvent.click(screen.getByText('Got it'));
  expect(await isConfirmed).toBe(false);
});
