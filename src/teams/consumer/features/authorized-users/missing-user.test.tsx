/*
 * Checks two things about the users of a card: where a link to someone who is no longer there
 * leads, and which rewards the empty list promises. Each test mounts a screen over a fake network
 * that answers by the ending of the URL.
 */
import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUserDetailScreen from './screens/AuthorizedUserDetailScreen';
import AuthorizedUsersScreen from './screens/AuthorizedUsersScreen';

/**
 * A plain screen whose text shows that removing a person led to support.
 */
const Support = () => <p>Here to help</p>;

test('whose link names someone who is gone is led to the users of that card, not of their first one', async () => {
  // Two cards are needed, since with a single one the first card and the linked card would be the
  // same.
  const creditCards = ['first', 'second'].map((uuid, id) => ({ id, uuid, role: 'OWNER', isZelkCard: true }));
  const kim = { invitationId: '2', firstName: 'Kim', lastName: 'Moreno', status: 'ACTIVE' };
  // The first match wins, so the entry for the second card has to come before the general one.
  // Were they swapped, Kim would never be found and each card would look empty.
  const answers: [string, object][] = [
    ['/wallet', { creditCards, bankAccounts: [], preFetchedCreditCards: [] }],
    ['/cards/second/authorized-users', [kim]],
    ['/authorized-users', []],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  // The second card has just invitation "2", so "1" matches nobody and the detail screen has to
  // offer the way to the list.
  const params = { cardId: 'second', invitationId: '1' };
  const screens = { AuthorizedUsersScreen, AuthorizedUserDetailScreen, Support };
  showCardScreen(AuthorizedUserDetailScreen, { get }, params, screens);
  fireEvent.click(await screen.findByText('See who’s on your card'));
  fireEvent.click(await screen.findByText(/Kim/));
  // They can only be frozen there.
  fireEvent.click(await screen.findByText('Remove this person'));
  expect(await screen.findByText('Here to help')).toBeTruthy();
});

test.each([
  ['FLEXIBLE', 'They earn Zelk Points and Zelk Cash on every purchase'],
  ['HOUSING_ONLY', 'They earn Zelk Points on every purchase'],
])('what an authorized user earns follows how the card earns: %s', async (value, promise) => {
  const card = { id: 1, uuid: 'card', issuer: 'cardless', brand: 'MASTERCARD', cardNumberLastFour: '0001' };
  const answers: [string, object][] = [
    ['/wallet', { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] }],
    ['/account/settings', [{ key: 'rewards.earn_option', value }]],
    ['/authorized-users', []],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  showCardScreen(AuthorizedUsersScreen, { get });
  // Matched from its start, so that whatever follows the sentence, such as a footnote mark,
  // doesn't matter. The housing sentence can't match the other one, which goes on with "and Zelk
  // Cash" after the points.
  expect(await screen.findByText(new RegExp(`^${promise}`))).toBeTruthy();
});
