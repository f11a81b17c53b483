import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../../parts/test-support';
import ChangePinScreen from '../../card-setup/screens/ChangePinScreen';
import { OnboardingActionsBlock } from './setup-blocks';

const Wallet = () => <OnboardingActionsBlock card={{ cardId: 'card' } as never} />;

test('whoever finishes the set-up later isn’t led through the steps that are done', async () => {
  const done = ['CONFIGURE_BANK_ACCOUNT', 'ADD_AUTHORIZED_USER', 'KNOT_LINK_CARD'];
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/user-actions') ? done.map((actionType) => ({ actionType })) : {},
  });
  const post = async () => ({ data: { url: 'about:blank' } });
  showCardScreen(Wallet, { get, post }, {}, { ChangePinScreen });
  fireEvent.click(await screen.findByText('3 of 4 steps done'));
  fireEvent.click(await screen.findByText('Skip for now'));
  await screen.findByText('3 of 4 steps done');
  expect(screen.queryByText('Skip for now')).toBeNull();
});
