import { useNavigation } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import AuthorizedUserCardDesignScreen from './screens/AuthorizedUserCardDesignScreen';
import AuthorizedUserFormScreen from './screens/AuthorizedUserFormScreen';
import AuthorizedUserReviewScreen from './screens/AuthorizedUserReviewScreen';

function AddUser() {
  const navigation = useNavigation<{ navigate: (name: string, params: object) => void }>();
  return (
    <button type="button" onClick={() => navigation.navigate('AuthorizedUserFormScreen', { cardId: 'card' })}>
      Add
    </button>
  );
}

test('who corrects a name before the invite is sent keeps the design that they picked', async () => {
  const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'ELBRIN' };
  const network = { brand: 'MASTERCARD', cardNumberLastFour: '0087', issuer: 'cardless', isZelkCard: true };
  const held = { id: 1, uuid: 'card', cardProduct: 'ZELK_MC_CARDLESS_ELBRIN', ...network };
  const designs = ['Matte', 'Mirror'].map((designName) => ({
    designName,
    cardDesign: designName === 'Mirror' ? 'MIRROR' : 'STANDARD_PACKAGING',
  }));
  const answers: [string, object][] = [
    ['/wallet', { creditCards: [held], bankAccounts: [], preFetchedCreditCards: [] }],
    ['/products', { products: [{ cardProduct: 'ELBRIN', designs }] }],
    ['/cards/card', card],
    ['/authorized-users', []],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  const steps = { AuthorizedUserFormScreen, AuthorizedUserCardDesignScreen, AuthorizedUserReviewScreen };
  showCardScreen(AddUser, { get }, {}, steps);
  const press = (element: HTMLElement | undefined) => act(async () => void (element && fireEvent.click(element)));
  const proceed = async () => press((await screen.findAllByText('Continue')).at(-1));
  await press(screen.getByText('Add'));
  const entries = { 'First name': 'Sma', 'Last name': 'Moreno', 'Date of birth': '04121990', Email: 'sam@zelk.test' };
  for (const [label, value] of Object.entries(entries))
    fireEvent.change(await screen.findByLabelText(label), { target: { value } });
  await proceed();
  await press(await screen.findByRole('radio', { name: 'Mirror' }));
  await proceed();
  await press(await screen.findByLabelText('Edit Name'));
  fireEvent.change(await screen.findByLabelText('First name'), { target: { value: 'Sam' } });
  await proceed();
  await screen.findByText('Pick a design for Sam');
  screen.getByRole('radio', { name: 'Mirror', checked: true });
});
