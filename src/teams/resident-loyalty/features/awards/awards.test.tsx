/*
 * Runs the awards screen against canned network answers and checks what a resident reads and what
 * is sent. Most tests pass `answers` keyed by request path to `showAtHome`, press through the
 * claim by visible text, and look at the receipt, the toast or the recorded posts. Tests about
 * leaving halfway hold the server's reply in a promise, so that they decide whether it comes
 * before or after the navigation.
 */
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { presentedToasts } from '@kit/toasts/presenter';
import { type ParamListBase, type RouteProp, StackActions, useRoute } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import ResidentAwards from './screens/ResidentAwards';

/**
 * The points are a word where a number belongs, which makes this account unreadable although its
 * id is fine.
 */
const UNREADABLE = { id: 'escrow_lease', availablePoints: 'many' };
/**
 * An award option with a single bundle of 500 points. Tests also return `GIFT.bundles[0]` as the
 * bundle of the finished claim, so the offer and its receipt agree.
 */
const GIFT = {
  id: 'gift',
  campaignType: 'RESIDENT_BIRTHDAY',
  bundles: [{ id: 'points', items: [{ id: 'p', amount: 500, unit: 'FIXED_POINT_AMOUNT', amountStrategy: 'POINTS' }] }],
};

/**
 * The tests push a second 'Screen' with params over the first. That one renders null here, so the
 * awards exist once, stay mounted beneath it and lose focus, as when a member moves on to another
 * screen.
 */
const AwardsBeneath = () =>
  useRoute<RouteProp<ParamListBase>>().params ? null : (
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>
  );

// Unreadable points alone must give the error and not the empty message, but they must not hide a
// gift that can be read.
test.each([
  ['nothing', [], [], 'Nothing to claim right now'],
  ['points that can’t be read', [UNREADABLE], [], 'We couldn’t load your awards'],
  ['such points and a gift', [UNREADABLE], [GIFT], 'Birthday Offer'],
])('a property that awarded %s', async (_, accounts, options, text) => {
  // The accounts come wrapped in an object, the award options as a bare array.
  const answers = { '/residential/escrow/accounts': { accounts }, '/residential/escrow/award-options': options };
  const awards = (
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>
  );
  showAtHome(awards, { answers });
  expect(await screen.findByText(text)).toBeTruthy();
});

test.each([
  ['Done', () => fireEvent.click(screen.getByText('Done'))],
  ['Escape', () => fireEvent.keyDown(document.body, { key: 'Escape' })],
])('the stars for an award count once when its receipt is left with %s', async (_, leave) => {
  const sent: string[] = [];
  // Gives the claim and the feedback the same answer, and records each URL so that the feedback
  // can be counted afterwards.
  const post = async ({ url }: FetcherRequest) => {
    sent.push(url);
    return { data: { id: 'claim', bundle: GIFT.bundles[0] } };
  };
  const answers = { '/residential/escrow/accounts': { accounts: [] }, '/residential/escrow/award-options': [GIFT] };
  showAtHome(
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>,
    { answers, post },
  );
  fireEvent.click(await screen.findByText('Birthday Offer'));
  fireEvent.click(await screen.findByText('Deposit award'));
  fireEvent.click(await screen.findByLabelText('4 out of 5 stars'));
  // This question follows the stars, so waiting for it makes sure that the rating has registered
  // before the receipt is left.
  await screen.findByText('Anything to add?');
  leave();
  // The receipt has to be gone before the count, or feedback sent on closing could come too late
  // to be noticed.
  await waitFor(() => expect(screen.queryByText('Award deposited')).toBeNull());
  // Comparing the whole filtered list fails on no feedback as well as on two. The `claim` in the
  // path is the id that `post` returned.
  expect(sent.filter((url) => url.endsWith('/feedback'))).toEqual(['/residential/escrow/claims/claim/feedback']);
});

// Only the home with both `isMortgage` and a `loanUuid` gets the warning. `isMortgage` alone
// changes the wording to 'next payment' and warns of nothing.
test.each([
  ['owns a home', { isMortgage: true, loanUuid: 'loan' }, true, 'next rent payment'],
  ['pays a lender', { isMortgage: true }, false, 'next payment'],
  ['rents', { inNetwork: true }, false, 'next rent payment'],
])('whoever %s now reads whether credit toward rent is of use to them', async (_, home, isWarned, payment) => {
  // The amount is in cents, so 6000 is a credit of $60.
  const items = [{ id: 'r', amount: 6000, unit: 'RENT_CONCESSION', amountStrategy: 'USD_CENTS' }];
  const bundle = { id: 'rent', items };
  const answers = {
    '/residential/escrow/accounts': { accounts: [] },
    '/residential/escrow/award-options': [{ ...GIFT, bundles: [bundle] }],
  };
  showAtHome(
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>,
    { answers, home: { uuid: 'home', ...home }, post: async () => ({ data: { id: 'claim', bundle } }) },
  );
  fireEvent.click(await screen.findByText('Birthday Offer'));
  const deposit = await screen.findByText('Deposit award');
  // `queryByText` returns null where `getByText` would throw, so one line covers both the warned
  // and the unwarned homes. It runs before the press, while the form is still shown.
  expect(screen.queryByText(/doesn’t take this credit/) !== null).toBe(isWarned);
  fireEvent.click(deposit);
  expect(await screen.findByText(`Your credit is ready for your ${payment}.`)).toBeTruthy();
});

test('an award that can’t be deposited says why, also to whoever has left its form', async () => {
  const refusal = { code: 'NOT_YET', message: 'Your award unlocks when you move in.', humanReadableMessage: true };
  // A placeholder until `post` is called and puts the real rejection here. The test can then
  // refuse the claim after the member has left the form.
  let refuse = () => {};
  const post = () =>
    new Promise((_, reject) => {
      // Has the shape of an axios error with a 422 response, whose message is marked as fit for
      // people to read.
      refuse = () => reject({ isAxiosError: true, response: { status: 422, data: { error: refusal } } });
    });
  const answers = { '/residential/escrow/accounts': { accounts: [] }, '/residential/escrow/award-options': [GIFT] };
  showAtHome(<AwardsBeneath />, { answers, post });
  fireEvent.click(await screen.findByText('Birthday Offer'));
  // `act` lets the press take effect first. If `post` hadn't been called by the time of
  // `refuse()`, the placeholder would run and nothing would be refused.
  await act(async () => fireEvent.click(await screen.findByText('Deposit award')));
  await act(async () => navigationRef.dispatch(StackActions.push('Screen', { isOver: true })));
  await act(async () => refuse());
  // Checked while the other screen is on top; after the pop, the same message must also be on the
  // form. Serializing the toasts keeps the test independent of their structure.
  expect(JSON.stringify(presentedToasts())).toContain(refusal.message);
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(await screen.findByText(refusal.message)).toBeTruthy();
});

test('points and awards of two leases say which home they are from', async () => {
  // Gives `escrow_0` for Alder Court and `escrow_1` for Birch Row, each with 500 points. The gifts
  // below reuse these ids and names, so each home has both points and an award.
  const accounts = ['Alder Court', 'Birch Row'].map((residenceName, index) => ({
    id: `escrow_${index}`,
    residenceName,
    availablePoints: 500,
    usersResidentIds: ['ada'],
  }));
  const gifts = accounts.map(({ id, residenceName }) => ({ ...GIFT, id, propertyName: residenceName }));
  const answers = { '/residential/escrow/accounts': { accounts }, '/residential/escrow/award-options': gifts };
  showAtHome(
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>,
    { answers },
  );
  // A string matches an element's full text, so this finds the bare name and not 'Alder Court ·
  // 500', which the patterns below look for.
  expect(await screen.findByText('Alder Court')).toBeTruthy();
  expect(screen.getByText('Birch Row')).toBeTruthy();
  expect(screen.getByText(/^Alder Court · 500/)).toBeTruthy();
  expect(screen.getByText(/^Birch Row · 500/)).toBeTruthy();
});

test('whoever left while their award was deposited comes back to its receipt, not to its form', async () => {
  // Receives the promise's `resolve` once `post` runs, so that the claim succeeds only after the
  // other screen has been pushed.
  let answer = (_: object) => {};
  const post = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  const answers = { '/residential/escrow/accounts': { accounts: [] }, '/residential/escrow/award-options': [GIFT] };
  showAtHome(<AwardsBeneath />, { answers, post });
  fireEvent.click(await screen.findByText('Birthday Offer'));
  await act(async () => fireEvent.click(await screen.findByText('Deposit award')));
  await act(async () => navigationRef.dispatch(StackActions.push('Screen', { isOver: true })));
  await act(async () => answer({ data: { id: 'claim', bundle: GIFT.bundles[0] } }));
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(await screen.findByText('How do you like your award?')).toBeTruthy();
  // Finding the receipt isn't enough: the form must be gone as well, or the award could be
  // deposited a second time.
  await waitFor(() => expect(screen.queryByText('Deposit award')).toBeNull());
});

/**
 * `escrow` is passed on as the same object, not a copy, so a test can change its accounts after
 * the screen has loaded. Ada's only account is `member`, with null for its email address.
 */
const showOwnPoints = (escrow: { accounts: object[] }, post: (request: FetcherRequest) => Promise<unknown>) => {
  const answers = {
    '/residential/escrow/accounts': escrow,
    '/residential/escrow/award-options': [],
    '/lease/lease/resident-connections': {
      residents: [{ id: 'ada', name: 'Ada' }],
      maskedResidentConnections: [{ residentId: 'ada', maskedEmailByUserIdMap: { member: null } }],
    },
  };
  showAtHome(
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>,
    { answers, post },
  );
};

test('points that a roommate has deposited in the meantime aren’t sent again, and the resident reads why', async () => {
  const escrow = { accounts: [{ id: 'escrow_lease', availablePoints: 500, usersResidentIds: ['ada'] }] };
  const post = jest.fn();
  showOwnPoints(escrow, post);
  fireEvent.click(await screen.findByText('500 points for your household'));
  const deposit = await screen.findByText('Deposit 500 points');
  subscribeToPrompts(() => {});
  // Empties the accounts on the server's side while the screen still offers 500 points, as if a
  // roommate had been quicker.
  escrow.accounts = [];
  fireEvent.click(deposit);
  // Waiting for the prompt comes first, because right after the press `post` would be uncalled in
  // any case and the last check would prove nothing.
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: 'These points have already been deposited.' }));
  expect(post).not.toHaveBeenCalled();
});

test('all points of a lease go to the resident’s account at once, also where it has no email address', async () => {
  // Two entries with the same lease id: 200 and 300 must show as 500 and be sent as one
  // `pointAmount` of 500.
  const accounts = [200, 300].map((availablePoints) => ({
    id: 'escrow_lease',
    availablePoints,
    usersResidentIds: ['ada'],
  }));
  // Never settles, as the test is only about the request. The typed parameter is what lets
  // `mock.calls` be read as fetcher requests below.
  const post = jest.fn((_: FetcherRequest) => new Promise(() => {}));
  showOwnPoints({ accounts }, post);
  fireEvent.click(await screen.findByText('500 points for your household'));
  fireEvent.click(await screen.findByText('Deposit 500 points'));
  await waitFor(() => expect(post).toHaveBeenCalled());
  // `member` is the key in the map of masked emails, so the account is still found where the
  // address under that key is null.
  expect(post.mock.calls[0]?.[0].body).toEqual({
    recipients: [{ residentId: 'ada', zelkMemberId: 'member', pointAmount: 500 }],
  });
});

/**
 * Noor has two accounts and Ada one, so there is an account to choose for Noor after the split.
 * Ends once the split is on screen.
 */
async function openRoommateSplit() {
  const answers = {
    '/residential/escrow/accounts': {
      accounts: [{ id: 'escrow_lease', availablePoints: 500, usersResidentIds: ['ada'] }],
    },
    '/residential/escrow/award-options': [],
    '/lease/lease/resident-connections': {
      residents: ['ada', 'noor'].map((id) => ({ id, name: id })),
      maskedResidentConnections: [
        { residentId: 'ada', maskedEmailByUserIdMap: { member: 'a•••a@zelk.test' } },
        { residentId: 'noor', maskedEmailByUserIdMap: { one: 'n•••r@zelk.test', two: 'n•••r@mail.test' } },
      ],
    },
  };
  showAtHome(
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>,
    { answers },
  );
  fireEvent.click(await screen.findByText('500 points for your household'));
  await screen.findByText('Split 500 points');
}

test('the choice of a roommate’s account is a step of its own, from which Back leads to the split', async () => {
  await openRoommateSplit();
  fireEvent.click(await screen.findByText('Continue'));
  // Its name is what has a screen reader go on from there.
  expect(await screen.findByRole('dialog', { name: 'Choose an account' })).toBeTruthy();
  // Escape plays the part of Back here and must close only this step, not the whole claim.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(await screen.findByText('Split 500 points')).toBeTruthy();
});

test('typed shares stay while the member looks at an even split, and at a second press on “Custom”', async () => {
  await openRoommateSplit();
  const press = async (name: string) => fireEvent.click(await screen.findByRole('radio', { name }));
  await press('Custom');
  fireEvent.change(screen.getByLabelText('Points for noor'), { target: { value: '120' } });
  // Pressing the option that is already chosen must not reset the 120 typed above; the next two
  // presses leave it and come back.
  await press('Custom');
  await press('Split evenly');
  await press('Custom');
  expect(screen.getByLabelText<HTMLInputElement>('Points for noor').value).toBe('120');
});
