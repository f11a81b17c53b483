import { openLink } from '@core/services/links/open-link';
import { fireEvent, render, screen } from '@testing-library/react';
import type { TripChatMessage } from '@travel/trips/recommendations';
import { MessageBubble } from './messages';

jest.mock('@core/services/links/open-link', () => ({ openLink: jest.fn() }));

test.each(['FROM_ADVISOR', 'FROM_USER'])('a web address in a message opens: %s', (messageSource) => {
  const message = { text: 'The menu is at https://trattoria.example/menu, let’s book soon.' };
  const sent = { messageId: 'm', messageType: 'TEXT', messageSource, sendTime: '2027-03-03T18:00:00Z', message };
  render(<MessageBubble message={sent as TripChatMessage} onOpen={() => {}} />);
  fireEvent.click(screen.getByText('https://trattoria.example/menu'));
  expect(openLink).toHaveBeenLastCalledWith('https://trattoria.example/menu');
});
