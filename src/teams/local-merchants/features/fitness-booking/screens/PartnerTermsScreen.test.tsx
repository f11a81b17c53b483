import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import PartnerTermsScreen from './PartnerTermsScreen';

test('terms that have been replaced give way to the new ones once they are refused', async () => {
  let text = 'The old terms';
  const get = async () => ({ data: { termsToAccept: { agreementId: text, title: 'Member terms', text } } });
  const post = async () => {
    text = 'The new terms';
    throw { status: 409, code: 'OUTDATED' };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  renderScreen(store, { Page: PartnerTermsScreen }, { params: { brand: 'soulcycle' } });
  await screen.findByText('The old terms');
  fireEvent.click(screen.getByRole('button', { name: 'Accept and continue' }));
  await screen.findByText('The new terms');
});
