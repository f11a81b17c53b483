/*
 * Walks through inviting an authorized user, from the form and the design choice to the review and
 * the sending, and checks what survives when people step back, correct details or retry. Most
 * tests begin with a shared helper that mounts the screens over a fake network and stops at the
 * review. The last one starts at the detail screen of an existing invitation instead. Screens
 * lower in the stack stay mounted, so a text can occur more than once, and the helpers then take
 * the last match as the one on top.
 */
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { FetcherRequest } from '@core/services/network/types';
import { StackActions, useNavigation } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUserCardDesignScreen from './screens/AuthorizedUserCardDesignScreen';
import AuthorizedUserDetailScreen from './screens/AuthorizedUserDetailScreen';
import AuthorizedUserFormScreen from './screens/AuthorizedUserFormScreen';
import AuthorizedUserReviewScreen from './screens/AuthorizedUserReviewScreen';

// Replaced by a mock, so the stack stays as it is after sending and a test can check which screen
// was asked for.
jest.mock('@core/services/navigation/replace-screens', () => ({ replaceScreens: jest.fn() }));

/**
 * Stands in as the first screen of the stack, so that the form is opened by real navigation and
 * can be left and opened again.
 */
function AddUser() {
  const navigation = useNavigation<{ navigate: (name: string, params: object) => void }>();
  return (
    <button type="button" onClick={() => navigation.navigate('AuthorizedUserFormScreen', { cardId: 'card' })}>
      Add
    </button>
  );
}

/**
 * The async act lets the promises and state updates that follow the click settle before the test
 * goes on. An undefined element, such as the last of an empty list, is skipped without a click.
 */
const press = (element: HTMLElement | undefined) => act(async () => void (element && fireEvent.click(element)));
const proceed = async () => press((await screen.findAllByText('Continue')).at(-1));

/** Fills in the form and picks a design, which leads to the review. */
async function draft(firstName: string, post?: (request: FetcherRequest) => Promise<unknown>) {
  const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'ELBRIN' };
  const network = { brand: 'MASTERCARD', cardNumberLastFour: '0087', issuer: 'cardless', isZelkCard: true };
  const held = { id: 1, uuid: 'card', cardProduct: 'ZELK_MC_CARDLESS_ELBRIN', ...network };
  const designs = ['Matte', 'Mirror'].map((designName) => ({
    designName,
    cardDesign: designName === 'Mirror' ? 'MIRROR' : 'STANDARD_PACKAGING',
  }));
  // The first ending that matches wins, and a URL that matches none is answered with an empty
  // object. The wallet holds one card, whose two designs come from the products.
  const answers: [string, object][] = [
    ['/wallet', { creditCards: [held], bankAccounts: [], preFetchedCreditCards: [] }],
    ['/products', { products: [{ cardProduct: 'ELBRIN', designs }] }],
    ['/cards/card', card],
    ['/authorized-users', []],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  const steps = { AuthorizedUserFormScreen, AuthorizedUserCardDesignScreen, AuthorizedUserReviewScreen };
  showCardScreen(AddUser, { get, post }, {}, steps);
  await press(screen.getByText('Add'));
  // The keys are the labels of the fields. The email has a curled apostrophe on purpose, which the
  // test about apostrophes relies on.
  const entries = {
    'First name': firstName,
    'Last name': 'Moreno',
    'Date of birth': '04121990',
    Email: 'sam.o’neil@zelk.test',
  };
  for (const [label, value] of Object.entries(entries))
    fireEvent.change(await screen.findByLabelText(label), { target: { value } });
  await proceed();
  await press(await screen.findByRole('radio', { name: 'Mirror' }));
  await proceed();
}

test('who corrects a name before the invite is sent keeps the design that they picked', async () => {
  await draft('Sma');
  // The review leads back to the form that is already filled in, where "Sma" becomes "Sam". The
  // design screen must then greet the new name with Mirror still checked.
  await press(await screen.findByLabelText('Edit Name'));
  fireEvent.change(await screen.findByLabelText('First name'), { target: { value: 'Sam' } });
  await proceed();
  await screen.findByText('Pick a design for Sam');
  screen.getByRole('radio', { name: 'Mirror', checked: true });
});

test('who looks up something before the invite is sent finds the person they typed, and the next one starts empty', async () => {
  await draft('Sam', async () => ({ data: { invitationId: 'invitation' } }));
  // Goes through the navigation ref rather than a button, so it works the same from whichever
  // screen is on top.
  const goBack = () => act(async () => navigationRef.goBack());
  const addAgain = async () => {
    await press(screen.getByText('Add'));
    return (await screen.findByLabelText<HTMLInputElement>('First name')).value;
  };
  // Three steps lead from the review past the design and the form to the first screen, where the
  // Add button is.
  await goBack();
  await goBack();
  await goBack();
  expect(await addAgain()).toBe('Sam');
  await proceed();
  // Leaves the flow in one jump from the design screen to the first screen, unlike the single
  // steps back above. After this the draft must be gone, so the first name is empty.
  await act(async () => navigationRef.dispatch(StackActions.popTo('Screen')));
  expect(await addAgain()).toBe('');
});

test('an invite goes to an address with a straight apostrophe, also where a keyboard has curled it', async () => {
  await draft('Sam');
  await screen.findByText("sam.o'neil@zelk.test");
});

test('who goes back a step while the invite is sent isn’t left at a form that would send it again', async () => {
  // The promise runs its callback at once, so this is set before the screens are mounted and the
  // test can decide when sending ends.
  let finishSending: ((answer: object) => void) | undefined;
  const sending = new Promise<object>((resolve) => {
    finishSending = resolve;
  });
  // The URL that ends in "/send" stays pending, while any other post gets its answer and an
  // invitation id straight away.
  await draft('Sam', async ({ url }) => (url.endsWith('/send') ? sending : { data: { invitationId: 'invitation' } }));
  await press(await screen.findByText('Send invite'));
  // Back is pressed while the request is still open. The answer arrives after that, and the move
  // to the detail screen must still be asked for.
  await press((await screen.findAllByLabelText('Back')).at(-1));
  await act(async () => finishSending?.({ data: {} }));
  await waitFor(() =>
    expect(replaceScreens).toHaveBeenCalledWith(
      expect.any(Function),
      expect.objectContaining({ name: 'AuthorizedUserDetailScreen' }),
    ),
  );
});

test('the address of an invite that wasn’t sent can still be corrected, and that of a sent one can’t', async () => {
  const person = { firstName: 'Sam', lastName: 'Moreno', dateOfBirth: '1990-04-12', email: 'sam@zelk.tset' };
  const sam = { ...person, cardDesign: 'STANDARD_PACKAGING' };
  // Each invitation uses its status as its id, so opening "PENDING" or "UNSENT" picks the person
  // in that state.
  const users = ['UNSENT', 'PENDING'].map((status) => ({ ...sam, invitationId: status, status }));
  // The unused parameter gives the mock a typed argument, so that its last call can be read below.
  const put = jest.fn(async (_: FetcherRequest) => ({ data: {} }));
  const post = async () => ({ data: {} });
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/authorized-users') ? users : {} });
  const steps = { AuthorizedUserFormScreen, AuthorizedUserReviewScreen };
  const open = (invitationId: string) =>
    showCardScreen(AuthorizedUserDetailScreen, { get, put, post }, { cardId: 'card', invitationId }, steps);

  const { unmount } = open('PENDING');
  await screen.findByText('sam@zelk.tset');
  expect(screen.queryByLabelText('Edit Email')).toBeNull();
  // Without this, the queries below would also find the first screen, which has no edit button.
  unmount();

  open('UNSENT');
  await press(await screen.findByLabelText('Edit Email'));
  await proceed();
  // This card has a single design, so the form is the step before.
  await press((await screen.findAllByLabelText('Edit Email')).at(-1));
  fireEvent.change(await screen.findByLabelText('Email'), { target: { value: 'sam@zelk.test' } });
  await proceed();
  // The detail screen further down also offers "Send invite" for an unsent person, so the last
  // match is the button of the review.
  await press((await screen.findAllByText('Send invite')).at(-1));
  // The correction has to reach the existing invitation through a put to its id. Other fields in
  // the body don't matter to this check.
  expect(put.mock.lastCall?.[0]).toMatchObject({
    url: expect.stringContaining('UNSENT'),
    body: { email: 'sam@zelk.test' },
  });
});
