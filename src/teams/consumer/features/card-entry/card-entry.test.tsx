/*
 * Tests how cards get into the wallet: linking one already known, adding one by its fields, and
 * scanning one. The vault submission, the wallet, the issuer's check and the device's camera are
 * mocked, while the hooks, the form screen and the navigation are real. Many tests follow one
 * pattern: choose what the submission answers and what the wallet then holds, run the hook or
 * press the button, and look at what the member sees. Several mocks are shared and changed along
 * the way, so a test has to set the answers it relies on.
 */
import { renderScreen } from '@app/navigation/test-support';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { useVgsFieldValidation } from '@app/shared/card-entry/use-vgs-field-validation';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { showToast } from '@kit/toasts/show-toast';
import { showAlert } from '@platform/alert';
import { cameraPermission } from '@platform/camera-permission';
import type { CameraPermission } from '@platform/camera-permission/types';
import { createCardScanClient } from '@platform/card-scan';
import { createVaultCollector } from '@platform/card-vault';
import { fillField } from '@platform/card-vault/collector';
import type { VaultCollector } from '@platform/card-vault/types';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { CARD_SCAN_AUTO_LAUNCH_DELAY_MS, scheduleCardScanAutoLaunch, useCardScan } from './card-scan';
import { LINK_ERRORS, linkBody, readLinkAnswer, type VerificationField } from './instant-link';
import AddPaymentScreenV2 from './screens/AddPaymentScreenV2';
import { useAddCard } from './use-add-card';
import { useInstantLink } from './use-instant-link';

jest.mock('@app/shared/card-entry/submit-through-vault', () => ({ submitThroughVault: jest.fn() }));
/**
 * Jest hoists its mock calls above the imports and lets their factories refer to outer variables
 * only if the names start with "mock". allCreditCards is what the wallet held before a card was
 * submitted; the refetch answers with what it holds afterwards.
 */
const mockWallet = {
  allCreditCards: [{ id: 1 }],
  creditCards: [],
  refetchZelkWallet: jest.fn(async () => ({ data: { creditCards: mockHeld } })),
};
/**
 * Read when the refetch is called, not when the mock is built, so a test can reassign it. The
 * value carries over to later tests.
 */
let mockHeld = [{ id: 1 }];
jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => mockWallet }));
/** Says whether the member has left, and so has to be told. */
const mockNotice = jest.fn((_title: string) => false);
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  ...jest.requireActual('@app/teams/platform/features/submission/use-receipt'),
  // The extra arrow delays the lookup of mockNotice until a notice is due; by then the constant
  // exists.
  useRefusalNotice: () => (title: string) => mockNotice(title),
}));
jest.mock('@app/shared/card-entry/use-vgs-collector', () => ({
  useVgsCollector: jest.fn(),
  useInstantLinkCollector: () => ({}),
}));
// Reduced to a button that closes it, since these tests care about what follows the closing.
jest.mock('@app/teams/consumer/features/card-verification/CardVerification', () => ({
  CardVerification: ({ onClose }: { onClose: () => void }) => (
    <button type="button" onClick={onClose}>
      Close the check
    </button>
  ),
}));
jest.mock('@platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@platform/camera-permission', () => ({ cameraPermission: { check: jest.fn(), request: jest.fn() } }));
jest.mock('@platform/card-scan', () => ({ createCardScanClient: jest.fn() }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

/**
 * Wraps the given fields in the shape of the service's answer, a list with one failed result.
 */
const failure = (fields: Record<string, unknown>) => ({ results: [{ status: 'FAILURE', ...fields }] });
const failed = (message: string) => ({ kind: 'failed', message });

// Columns: the case, the raw answer, the fields already given, and the expected outcome. What was
// given is taken off the wish: asked for number and expiry with the expiry given, only the number
// remains. If nothing remains, what was given must have been wrong, hence INCORRECT. A field that
// the app doesn't know ends in the general error, as the form couldn't ask for it.
test.each<[string, unknown, VerificationField[], unknown]>([
  ['nothing', {}, [], failed(LINK_ERRORS.GENERAL)],
  ['a success', { results: [{ status: 'SUCCESS' }] }, [], { kind: 'linked' }],
  ['a card linked before', failure({ code: 'CARD_ALREADY_IN_WALLET' }), [], failed(LINK_ERRORS.ALREADY_LINKED)],
  ['a refusal without a wish', failure({}), [], failed(LINK_ERRORS.GENERAL)],
  [
    'a wish for more',
    failure({ verificationFields: ['CARD_NUMBER', 'EXPIRATION_DATE'] }),
    ['EXPIRATION_DATE'],
    { kind: 'asked', fields: ['CARD_NUMBER'] },
  ],
  [
    'a wish for what it was given',
    failure({ verificationFields: ['EXPIRATION_DATE'] }),
    ['EXPIRATION_DATE', 'POSTAL_CODE'],
    failed(LINK_ERRORS.INCORRECT),
  ],
  ['an unknown field', failure({ verificationFields: ['BIRTH_DATE'] }), [], failed(LINK_ERRORS.GENERAL)],
])('the service answers a claim with %s', (_, answer, required, outcome) => {
  expect(readLinkAnswer(answer, required)).toEqual(outcome);
});

function InstantLink() {
  // The cast lets a card through that has nothing but an id.
  const { error, linkCard, updateFieldState } = useInstantLink({ id: 1 } as never);
  return (
    <>
      <button type="button" onClick={() => void linkCard()}>
        Link card
      </button>
      <button type="button" onClick={() => updateFieldState('cvv', { isValid: true, isEmpty: false })}>
        Type the code
      </button>
      <p>{error}</p>
    </>
  );
}

test('a claim names what was left out until it is there', () => {
  renderScreen(createAppStore({} as ThunkExtra), { InstantLink });
  fireEvent.click(screen.getByText('Link card'));
  expect(screen.getByText('Following field(s) are invalid: Security code')).toBeTruthy();
  // The claim isn't sent again: the error has to follow the field's state by itself.
  fireEvent.click(screen.getByText('Type the code'));
  expect(screen.queryByText(/are invalid/)).toBeNull();
});

test('a claim carries placeholders for what is asked', () => {
  // The list doesn't name the security code, yet the body carries it. POSTAL_CODE goes out as
  // zipCode, CARD_NUMBER as cardNumber.
  expect(linkBody(7, ['CARD_NUMBER', 'POSTAL_CODE'])).toEqual({
    cards: [{ id: 7, cvv: '{{cvv}}', cardNumber: '{{cardNumber}}', zipCode: '{{zipCode}}' }],
  });
});

test('a form is valid once each field that it has gained says so', () => {
  const { result, rerender } = renderHook(useVgsFieldValidation, { initialProps: {} });
  // With no fields there is nothing to be wrong: valid, and not empty.
  expect([result.current.isValid, result.current.isEmpty]).toEqual([true, false]);
  rerender({ 'Security code': 'cvv' });
  // A field that hasn't reported yet counts as invalid and empty, so a form can't be submitted
  // before its fields have loaded.
  expect([result.current.isValid, result.current.isEmpty]).toEqual([false, true]);
  act(() => result.current.updateFieldState('cvv', { isValid: true, isEmpty: false }));
  expect(result.current.isValid).toBe(true);
  // The new props no longer name the code, but its state and label must survive: fields are
  // gained, not swapped. The form is invalid again because the expiry hasn't reported.
  rerender({ 'Expiration date': 'expirationDate' });
  expect(result.current.isValid).toBe(false);
  expect(result.current.formState.cvv).toEqual({ isValid: true, isEmpty: false, label: 'Security code' });
});

// The last column is the id of the card to verify. An answer with check params leads to the check,
// even without an address for this device; one without them means the card is added.
test.each([
  ['nothing to check', { cardId: 7 }, undefined],
  ['a check without an address for this device', { cardId: 7, threeDSParams: { transactionId: 't' } }, 7],
])('a new card comes with %s', async (_, answer, toVerify) => {
  // Runs the answer through the schema that the hook sends with its request, so the parsing is
  // tested along with the hook.
  jest
    .mocked(submitThroughVault)
    .mockImplementation(async (_collector, request) =>
      (request as unknown as { schema: (answer: unknown) => unknown }).schema(answer),
    );
  const onAdded = jest.fn();
  const { result } = renderHook(() => useAddCard(createVaultCollector('vault', 'sandbox'), onAdded));
  await act(() => result.current.add('US'));
  expect(result.current.cardToVerify?.cardId).toBe(toVerify);
  // Without the issuer's consent, the card isn't in the wallet.
  expect(onAdded).toHaveBeenCalledTimes(toVerify ? 0 : 1);
});

test('who has left before the issuer could ask them hears that the card isn’t in the wallet yet', async () => {
  const answer = { cardId: 7, threeDSParams: { transactionId: 't' } };
  jest.mocked(submitThroughVault).mockResolvedValue(answer);
  // Makes the notice say, once, that the member has left.
  mockNotice.mockReturnValueOnce(true);
  const onAdded = jest.fn();
  const { result } = renderHook(() => useAddCard(createVaultCollector('vault', 'sandbox'), onAdded));
  await act(() => result.current.add('US'));
  expect(mockNotice).toHaveBeenLastCalledWith('Your card isn’t in your wallet yet');
  // Neither added nor waiting for a check: there is nobody on the screen to complete it.
  expect([onAdded.mock.calls.length, result.current.cardToVerify]).toEqual([0, undefined]);
});

test('a member whose property takes only checks is told so, in place of an empty form', async () => {
  // Without a collector there are no card fields to show; the screen has to offer another way
  // instead.
  jest.mocked(useVgsCollector).mockReturnValue({ collector: undefined });
  renderScreen(createAppStore({} as ThunkExtra), { Add: AddPaymentScreenV2 }, { params: { scopes: ['CHECK'] } });
  expect(await screen.findByRole('button', { name: 'See other ways to pay' })).toBeTruthy();
});

test('a card is called added once the wallet that the member returns to has it', async () => {
  const collector = createVaultCollector('vault', 'sandbox') as VaultCollector;
  jest.mocked(useVgsCollector).mockReturnValue({ collector });
  // The reset drops calls and answers left by earlier tests before this one sets its own.
  jest.mocked(submitThroughVault).mockReset().mockResolvedValue({ cardId: 7 });
  // Will hold the resolver of the wallet's refetch, which keeps that request open until the test
  // lets it finish.
  let list: (wallet: { data: { creditCards: { id: number }[] } }) => void = () => {};
  mockWallet.refetchZelkWallet.mockReturnValueOnce(new Promise((resolve) => (list = resolve)));
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { AddPaymentScreenV2 }, { params: { scopes: ['THIRD_PARTY_CREDIT'] } });
  const card = { cardNumber: '5555555555554444', expirationDate: '1233', cvv: '123', zipCode: '10001' };
  for (const [name, value] of Object.entries(card)) act(() => fillField(collector, name as 'cvv', value));
  fireEvent.click(screen.getByText('Add card'));
  await waitFor(() => expect(mockWallet.refetchZelkWallet).toHaveBeenCalled());
  // The submission has succeeded but the refetch is still open. A toast now would announce a card
  // that the wallet doesn't list yet.
  expect(showToast).not.toHaveBeenCalled();
  list({ data: { creditCards: [{ id: 7 }] } });
  await waitFor(() => expect(showToast).toHaveBeenCalled());
});

test('who leaves a field out is led to it; who closes the issuer’s check finds the card as typed, and can add it again', async () => {
  const collector = createVaultCollector('vault', 'sandbox') as VaultCollector;
  jest.mocked(useVgsCollector).mockReturnValue({ collector });
  // Answers the same way on each call, so the second try meets the check as well.
  jest.mocked(submitThroughVault).mockReset().mockResolvedValue({ cardId: 7, threeDSParams: {} });
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { AddPaymentScreenV2 }, { params: { scopes: ['THIRD_PARTY_CREDIT'] } });
  const card = { cardNumber: '5555555555554444', expirationDate: '1233', cvv: '123', zipCode: '10001' };
  // Fills one field at a time, so that the test can leave some out.
  const fill = (name: keyof typeof card) => act(() => fillField(collector, name, card[name]));
  fill('cardNumber');
  fill('expirationDate');
  fireEvent.click(screen.getByText('Add card'));
  // The code and the postal code are both empty at this point; the focus goes to the code.
  expect(document.activeElement).toBe(screen.getByTestId('vault-cvv'));
  fill('cvv');
  fill('zipCode');
  // Nothing is typed between the rounds. The second one reaches the service only if closing the
  // check kept the fields and freed the button, so the count goes from 1 to 2.
  for (const tries of [1, 2]) {
    fireEvent.click(screen.getByText('Add card'));
    fireEvent.click(await screen.findByText('Close the check'));
    expect(submitThroughVault).toHaveBeenCalledTimes(tries);
  }
});

test('who goes elsewhere while their card is added doesn’t come back to its form', async () => {
  const collector = createVaultCollector('vault', 'sandbox') as VaultCollector;
  jest.mocked(useVgsCollector).mockReturnValue({ collector });
  // Lets the test settle the submission at a moment of its choosing, after the member has moved
  // on.
  const answer = Promise.withResolvers<object>();
  jest.mocked(submitThroughVault).mockReset().mockReturnValue(answer.promise);
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  // The starting stack: the form lies on top of Checkout.
  const routes = [{ name: 'Checkout' }, { name: 'AddPaymentScreenV2' }];
  renderScreen(store, { Checkout: null, AddPaymentScreenV2, Elsewhere: null }, { routes });
  const card = { cardNumber: '5555555555554444', expirationDate: '1233', cvv: '123', zipCode: '10001' };
  for (const [name, text] of Object.entries(card)) act(() => fillField(collector, name, text));
  fireEvent.click(screen.getByText('Add card'));
  await waitFor(() => expect(submitThroughVault).toHaveBeenCalled());
  // Puts a third screen above the form while the submission is still pending.
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => answer.resolve({ cardId: 7 }));
  // The finished submission must not pull the member away from where they went.
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  // One step back passes over the form straight to Checkout, so the form was taken out of the
  // stack from beneath the current screen.
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Checkout'));
});

/**
 * The service's refusal for a card it knows already. By itself it doesn't tell whether the card
 * was there before or came with this very request.
 */
const KNOWN = { code: 'CARD_ALREADY_IN_WALLET', status: 409 };

// Columns: the case, the error, the wallet after the refetch, and whether the card counts as
// added. The wallet held just card 1 before, so finding 7 after a network error or a KNOWN refusal
// means the card has arrived. If the list is still [1], it hasn't. A declined card doesn't count
// even though 7 is there.
test.each([
  ['arrived', new Error('Network Error'), [{ id: 1 }, { id: 7 }], true],
  ['arrived twice', KNOWN, [{ id: 1 }, { id: 7 }], true],
  ['was there before', KNOWN, [{ id: 1 }], false],
  ['never arrived', new Error('Network Error'), [{ id: 1 }], false],
  ['was refused', { code: 'CARD_DECLINED', status: 402 }, [{ id: 1 }, { id: 7 }], false],
])('a card that %s counts by what the wallet holds', async (_, lost, held, isAdded) => {
  mockHeld = held;
  mockWallet.refetchZelkWallet.mockClear();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(submitThroughVault).mockRejectedValue(lost);
  const onAdded = jest.fn();
  const { result } = renderHook(() => useAddCard(createVaultCollector('vault', 'sandbox'), onAdded));
  await act(() => result.current.add('US'));
  // Checks both sides at once: an added card gives [1, true], one callback and no refusal;
  // otherwise [0, false], no callback and a refusal to show.
  expect([onAdded.mock.calls.length, result.current.refusal === undefined]).toEqual([isAdded ? 1 : 0, isAdded]);
  // "Already in your wallet" must be true of the list that the member sees next.
  expect(mockWallet.refetchZelkWallet).toHaveBeenCalled();
});

/**
 * Marked as readable by people, so its own message is expected to reach the member.
 */
const PREPAID = { code: 'PREPAID', status: 422, message: 'We don’t take prepaid cards.', humanReadableMessage: true };

// The same KNOWN refusal leads to different advice, depending on the card held: a disabled one has
// to be removed first, a working one is simply linked already.
test.each([
  [
    'one whose old card can’t be used any more',
    KNOWN,
    [{ id: 1, thirdPartyCardType: 'DISABLED' }],
    /remove the old one/,
  ],
  ['one that works already', KNOWN, [{ id: 1 }], /^This card is already linked in your wallet$/],
  ['one that the service won’t take', PREPAID, [{ id: 1 }], /^We don’t take prepaid cards/],
])('who adds a card hears what helps: %s', async (_, refusal, held, text) => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(submitThroughVault).mockRejectedValue(refusal);
  // The list is the same before and after the submission, so no card looks newly arrived and the
  // refusal stands.
  jest.replaceProperty(mockWallet, 'allCreditCards', held);
  mockHeld = held;
  const { result } = renderHook(() => useAddCard(createVaultCollector('vault', 'sandbox'), jest.fn()));
  await act(() => result.current.add('US'));
  expect(result.current.refusal).toMatch(text);
});

describe('scanning a card', () => {
  const scanCard = jest.fn();
  // Sets what the camera permission is at first, and what the member answers if asked.
  const allow = (known: CameraPermission, asked: CameraPermission = 'denied') => {
    jest.mocked(cameraPermission.check).mockResolvedValue(known);
    jest.mocked(cameraPermission.request).mockResolvedValue(asked);
  };
  beforeEach(() => {
    // Clears the recorded calls, which the tests below count; otherwise scans and toasts of
    // earlier cases would be included.
    jest.clearAllMocks();
    jest.mocked(createCardScanClient).mockReturnValue({ scanCard });
    jest.spyOn(console, 'log').mockImplementation(() => {});
  });
  // Returns the holder rather than its current value, so a test can read the state after a later
  // render.
  const scanner = () => renderHook(() => useCardScan(createVaultCollector('vault', 'sandbox'))).result;

  // Columns: the permission found, the answer if asked, then the number of scans and of alerts.
  // Limited access is enough to scan. Just 'denied' leads to the question: with 'blocked' or
  // 'unavailable' the prepared 'granted' has no effect, and the member gets an alert.
  test.each<[CameraPermission, CameraPermission, number, number]>([
    ['granted', 'denied', 1, 0],
    ['limited', 'denied', 1, 0],
    ['denied', 'granted', 1, 0],
    ['denied', 'denied', 0, 1],
    ['blocked', 'granted', 0, 1],
    ['unavailable', 'granted', 0, 1],
  ])('with the camera %s, then %s', async (known, asked, scans, alerts) => {
    allow(known, asked);
    scanCard.mockResolvedValue(undefined);
    const { current } = scanner();
    // Two presses at once must give one scan or one alert, which is why the counts in the table
    // don't go above 1.
    await act(() => Promise.all([current.handleScanCard(), current.handleScanCard()]));
    expect(scanCard).toHaveBeenCalledTimes(scans);
    expect(showAlert).toHaveBeenCalledTimes(alerts);
  });

  // A scanner that can't start is marked unavailable; after a cancelled scan the member may try
  // again.
  test.each([
    ['Could not initialize the scanner', 'Card scan unavailable', true],
    ['Canceled by the member', 'Card scan was canceled', false],
  ])('that ends with "%s"', async (message, title, isUnavailable) => {
    allow('granted');
    scanCard.mockRejectedValue(new Error(message));
    const scan = scanner();
    await act(() => scan.current.handleScanCard());
    expect(showToast).toHaveBeenCalledWith(expect.objectContaining({ title, duration: 3000 }));
    // Read through the holder again, because the failed scan has changed the hook's state since
    // the first render.
    expect(scan.current.isScanUnavailable).toBe(isUnavailable);
  });

  test('starts by itself after the screen has come, unless it is called off', () => {
    jest.useFakeTimers();
    const launch = jest.fn();
    const cancel = jest.fn();
    // Runs the task at once, in place of waiting for the screen to settle, and returns a handle
    // whose cancel can be counted.
    const afterwards = (task: () => void) => {
      task();
      return { cancel };
    };
    // The second pair of brackets calls off the launch right after scheduling it. Both the waiting
    // task and the timer have to be dropped: no launch once the delay has passed, and one cancel.
    scheduleCardScanAutoLaunch(launch, afterwards)();
    jest.advanceTimersByTime(CARD_SCAN_AUTO_LAUNCH_DELAY_MS);
    expect([launch.mock.calls.length, cancel.mock.calls.length]).toEqual([0, 1]);
    // Scheduled again without being called off, so the launch comes when the delay is over.
    scheduleCardScanAutoLaunch(launch, afterwards);
    jest.advanceTimersByTime(CARD_SCAN_AUTO_LAUNCH_DELAY_MS);
    expect(launch).toHaveBeenCalledTimes(1);
    // Fake timers would otherwise stay in place for whatever runs next.
    jest.useRealTimers();
  });
});
