import { fireEvent, render, screen } from '@testing-library/react';
import { TravelApiPattern } from '@travel/errors/codes';
import type { CmsErrorMessage } from '@travel/errors/content-messages';
import { TravelErrorState } from './TravelErrorState';

const mockOpen = jest.fn();
let mockMessages: CmsErrorMessage[];
jest.mock('@kit/icons/Icon', () => ({ Icon: () => null }));
jest.mock('@core/services/links/open-link', () => ({ openExternalLink: (url: string) => mockOpen(url) }));
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { allErrorMessages: mockMessages } }),
}));

const texts = { api: '/travel/flights', errorCode: 'CODE', httpErrorCode: '422', title: '', body: 'What happened.' };
const contactUsEmail = 'travel@example.com';
const final = { retry: false };

test.each<[string, Partial<CmsErrorMessage>, object, string | undefined, unknown[][]]>([
  ['writes a mail', { cta: 'CONTACT', ctaText: 'Help', contactUsEmail }, final, 'Help', [[`mailto:${contactUsEmail}`]]],
  ['tries again', { cta: 'TRYAGAIN', ctaText: '' }, {}, 'Try again', [['retried']]],
  ['names no way on', {}, {}, 'Try again', [['retried']]],
  ['has no button', { cta: 'NOCTA', ctaText: 'Ignored' }, {}, undefined, []],
  ['has no button without an address', { cta: 'CONTACT', ctaText: 'Help' }, {}, undefined, []],
  ['is unknown and would be refused again', { errorCode: 'OTHER' }, final, undefined, []],
])('a message that %s', (_, message, refusal, label, calls) => {
  mockOpen.mockClear();
  mockMessages = [{ ...texts, ...message } as CmsErrorMessage];
  render(
    <TravelErrorState
      error={{ code: 'CODE', message: 'Refused', ...refusal }}
      apiPattern={TravelApiPattern.FLIGHTS}
      title="We couldn’t load flights"
      onRetry={() => mockOpen('retried')}
    />,
  );
  expect(screen.getByRole('alert').textContent).toContain('We couldn’t load flights');
  const button = screen.queryByRole('button');
  expect(button?.textContent ?? undefined).toBe(label);
  if (button) fireEvent.click(button);
  expect(mockOpen.mock.calls).toEqual(calls);
});
