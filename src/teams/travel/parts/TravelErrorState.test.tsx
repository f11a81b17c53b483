import { fireEvent, render, screen } from '@testing-library/react';
import type { CmsErrorMessage } from '@travel/errors/content-messages';
import { TravelErrorState } from './TravelErrorState';

jest.mock('@kit/icons/Icon', () => ({ Icon: () => null }));
const mockOpen = jest.fn();
jest.mock('@core/services/links/open-link', () => ({ openExternalLink: (url: string) => mockOpen(url) }));

const texts = { api: '/travel/flights', errorCode: 'CODE', httpErrorCode: '422', title: '', body: 'What happened.' };
const contactUsEmail = 'travel@example.com';

test.each<[string, Partial<CmsErrorMessage>, string | undefined, unknown[][]]>([
  [
    'writes a mail',
    { cta: 'CONTACT', ctaText: 'Get help', contactUsEmail },
    'Get help',
    [[`mailto:${contactUsEmail}`]],
  ],
  ['tries again', { cta: 'TRYAGAIN', ctaText: '' }, 'Try again', [['retried']]],
  ['has no button', { cta: 'NOCTA', ctaText: 'Ignored' }, undefined, []],
  ['has no button without an address', { cta: 'CONTACT', ctaText: 'Get help' }, undefined, []],
])('the message %s', (_, action, label, calls) => {
  mockOpen.mockClear();
  const message = { ...texts, ...action } as CmsErrorMessage;
  render(<TravelErrorState message={message} title="We couldn’t load flights" onRetry={() => mockOpen('retried')} />);
  expect(screen.getByRole('alert').textContent).toContain('We couldn’t load flights');
  const button = screen.queryByRole('button');
  expect(button?.textContent ?? undefined).toBe(label);
  if (button) fireEvent.click(button);
  expect(mockOpen.mock.calls).toEqual(calls);
});
