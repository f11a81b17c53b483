/*
 * Checks that the detail screen of an authorized user tells the truth about their card while
 * permissions are saved, read again or refused. The fake network controls when answers come and
 * whether they come at all, so the tests can look at the screen in between. The same user, with an
 * activated card and purchases allowed, is the start of each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUserDetailScreen from './screens/AuthorizedUserDetailScreen';

const SAM = {
  invitationId: '1',
  firstName: 'Sam',
  lastName: 'Moreno',
  status: 'ACCEPTED',
  cardlessUserUuid: 'sam',
  physicalCard: { cardId: 'sams', cardNumberLast4: '4821', isActivated: true },
  permissions: { canMakePurchases: true, rewardsRecipient: 'OWNER' },
};

test('a card that may no longer make purchases isn’t called active, also while that can’t be read again', async () => {
  // Once the change is saved, each further read fails, so the frozen state can't come from a fresh
  // list and has to come from the change itself.
  let isSaved = false;
  async function get({ url }: { url: string }) {
    if (isSaved) throw new Error('No connection');
    return { data: url.endsWith('/authorized-users') ? [SAM] : {} };
  }
  async function patch() {
    isSaved = true;
    return { data: {} };
  }
  showCardScreen(AuthorizedUserDetailScreen, { get, patch }, { invitationId: '1' });
  await screen.findByText('Their card is active');
  // The name is matched by its beginning, since the note of the row may be part of it.
  fireEvent.click(screen.getByRole('switch', { name: /^Allow purchases/ }));
  await screen.findByText('Their card is frozen');
  expect(screen.queryByText('Their card is active')).toBeNull();
});

test('a permission can be changed again while the list is being read, whose older answer doesn’t undo it', async () => {
  // Collects what releases each held read, in the order in which the reads began.
  const answers: (() => void)[] = [];
  // Plays the permissions as the service stores them; each patch merges its body into them.
  let held = SAM.permissions;
  const patch = jest.fn(async ({ body }: { body?: unknown }) => {
    held = { ...held, ...(body as object) };
    return { data: {} };
  });
  async function get({ url }: { url: string }) {
    if (!url.endsWith('/authorized-users')) return { data: {} };
    // The answer is put together before the wait, so a read that is held keeps the permissions
    // from the time it began.
    const data = [{ ...SAM, permissions: held }];
    // The first read answers at once, so that the screen can load. Reads after a patch wait until
    // the test lets them go.
    if (patch.mock.calls.length > 0) await new Promise<void>((resolve) => answers.push(resolve));
    return { data };
  }
  showCardScreen(AuthorizedUserDetailScreen, { get, patch }, { invitationId: '1' });
  await screen.findByText('Their card is active');
  fireEvent.click(screen.getByRole('switch', { name: /^Allow purchases/ }));
  // The first change has been saved and its read is now waiting with purchases off, while the
  // switch must already be usable again.
  await waitFor(() => expect(answers).toHaveLength(1));
  screen.getByText('Their card is frozen');
  fireEvent.click(screen.getByRole('switch', { name: /^Allow purchases/ }));
  await screen.findByText('Their card is active');
  // Releases that older answer after purchases were turned back on. It still says that they are
  // off, and the screen must not follow it.
  await act(async () => answers[0]?.());
  screen.getByText('Their card is active');
});

test('who gets the rewards shows as chosen while it is saved', async () => {
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? [SAM] : {} });
  // Never settles, so the new choice can be seen just because it is shown before the service
  // answers.
  const patch = () => new Promise<never>(() => {});
  showCardScreen(AuthorizedUserDetailScreen, { get, patch }, { invitationId: '1' });
  fireEvent.click(await screen.findByText('Rewards go to'));
  fireEvent.click(await screen.findByRole('radio', { name: 'Sam' }));
  await screen.findByRole('radio', { name: 'Sam', checked: true });
});

test('why a limit was refused stands at its button', async () => {
  const message = 'The limit can’t be below what was spent.';
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? [SAM] : {} });
  // Rejects in the shape of a failed request whose message is meant to be read by people.
  const patch = () => Promise.reject({ status: 409, code: 'TOO_LOW', message, humanReadableMessage: true });
  showCardScreen(AuthorizedUserDetailScreen, { get, patch }, { invitationId: '1' });
  fireEvent.click(await screen.findByText('Monthly limit'));
  fireEvent.change(await screen.findByLabelText('Amount'), { target: { value: '20' } });
  fireEvent.click(screen.getByText('Save'));
  // Finds exactly one element, so the text has to appear in a single place.
  await screen.findByText(message);
});

test('a card isn’t called active while a missed payment has frozen the account', async () => {
  const owed = { amount: 40, currencyCode: 'USD' };
  // Purchases stay allowed for the user here, so the freeze can come from nothing but the state of
  // the account.
  const account = {
    accountStatus: 'DELINQUENT',
    currentBalance: owed,
    remainingStatementBalance: owed,
    minimumPaymentDue: owed,
  };
  const answers = new Map<string | undefined, unknown>([
    ['authorized-users', [SAM]],
    ['account', account],
  ]);
  // Picks the answer by the last segment of the URL, so ".../authorized-users" finds the list and
  // an unknown ending gets an empty object.
  const get = async ({ url }: { url: string }) => ({ data: answers.get(url.split('/').at(-1)) ?? {} });
  showCardScreen(AuthorizedUserDetailScreen, { get }, { invitationId: '1' });
  await screen.findByText(/works again once your account is restored/);
  expect(screen.queryByText('Their card is active')).toBeNull();
});
