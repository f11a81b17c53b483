/*
 * Presses the button of differing offers and checks its text and its effect together in one
 * string. The press helper lays a change over a basic promo code offer, renders it, clicks, and
 * names the screen that was navigated to, 'offer' if onPress ran, or 'nothing'.
 */
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import { HOUR_MS } from '@core/services/time/durations';
import { fireEvent, render, screen } from '@testing-library/react';
import { VelloraOfferCta } from './VelloraOfferCta';

const mockNavigateTo = jest.fn();
let mockHasCompleteAccount = true;
jest.mock('@core/features/auth/selectors', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
// Replaces the whole module, so no Provider is needed, and each useSelector call returns the
// account flag whatever its selector.
jest.mock('react-redux', () => ({ useSelector: () => mockHasCompleteAccount }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));
/**
 * Times are relative to now, so the cases hold on any day; -2 lies two hours in the past.
 */
const hoursFromNow = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();

function press(change: Partial<VelloraOfferRecord>, hasCompleteAccount = true): string {
  mockHasCompleteAccount = hasCompleteAccount;
  // Without this, an offer that navigates nowhere would report the screen of an earlier press
  // through lastCall.
  mockNavigateTo.mockClear();
  const onPress = jest.fn();
  const offer = { slug: 'books', offerType: 'promocode', ctaText: 'Get the code', ...change } as VelloraOfferRecord;
  const { unmount } = render(<VelloraOfferCta offer={offer} onPress={onPress} />);
  const button = screen.getByRole('button');
  fireEvent.click(button);
  const outcome = mockNavigateTo.mock.lastCall?.[0] ?? (onPress.mock.calls.length > 0 ? 'offer' : 'nothing');
  const text = button.textContent;
  unmount();
  return `${text}: ${outcome}`;
}

test('the button of an offer follows its times, its type and the member’s account', () => {
  expect(press({})).toBe('Get the code: offer');
  // Matched by pattern because the date in the text depends on the day of the run.
  expect(press({ enrollmentStartTime: hoursFromNow(2) })).toMatch(/^Opens \w+ \d+: nothing$/);
  expect(press({ enrollmentEndTime: hoursFromNow(-2) })).toBe('This offer has ended: nothing');
  // The same ended offer as above, but the incomplete account takes precedence over the end time.
  expect(press({ enrollmentEndTime: hoursFromNow(-2) }, false)).toBe('Get the code: IncompleteAccount');
  expect(press({ offerType: 'hologram' })).toBe('Get the code: UpdateApp');
  expect(press({ minimumAppVersion: '999.0.0' })).toBe('Get the code: UpdateApp');
});
