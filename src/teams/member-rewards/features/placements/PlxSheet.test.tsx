import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate } from '@core/services/navigation/navigation-ref';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PlxSheet } from './PlxSheet';

jest.mock('@core/services/navigation/navigation-ref', () => ({ navigate: jest.fn() }));
jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));

test('the places of a campaign lead to their pages', async () => {
  const offerOf = (zelkMerchantId: string, zelkMerchantName: string) => ({
    campaignId: 'eat-out',
    merchant: { zelkMerchantId, zelkMerchantName },
  });
  const offer = {
    displayConfig: { baseTitle: 'Eat out' },
    stackedOffers: [offerOf('m-1', 'Osteria'), offerOf('m-2', 'Café')],
  };
  const onClose = jest.fn();
  render(
    <Provider store={createAppStore({ fetcher: {} } as unknown as ThunkExtra)}>
      <PlxSheet offer={offer} sheetRef={{ current: null }} onClose={onClose} startsOpen />
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('button', { name: /Café/ }));
  expect(onClose).toHaveBeenCalled();
  expect(navigate).toHaveBeenCalledWith('Merchant', expect.objectContaining({ merchantId: 'm-2' }));
});

test('a benefit that comes with an offer says that it has to be claimed by itself', async () => {
  const destination = { actionKeys: ['CLAIM_OFFER'], metadata: { preclaimPillText: 'Claim to earn' } };
  const cash = { campaignId: 'cash', displayConfig: { baseTitle: '$10 Zelk Cash' }, routing: { destination } };
  render(
    <Provider store={createAppStore({ fetcher: {} } as unknown as ThunkExtra)}>
      <PlxSheet offer={{ stackedOffers: [cash] }} sheetRef={{ current: null }} onClose={() => {}} startsOpen />
    </Provider>,
  );
  await screen.findByText('Plus $10 Zelk Cash');
  screen.getByText('Claim to earn');
});
