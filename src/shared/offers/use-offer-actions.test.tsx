import { renderHook } from '@testing-library/react';
import { OnMerchantPageContext, useOfferActions } from './use-offer-actions';

jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));

test('on a merchant’s own page, an offer of theirs shows its details instead of opening the page again', () => {
  const offer = { zelkCategory: 'DINING', merchant: { zelkMerchantId: 'osteria' } } as const;
  const showDetails = jest.fn();
  const { result } = renderHook(() => useOfferActions(offer, 'MERCHANT', showDetails), {
    wrapper: ({ children }) => <OnMerchantPageContext value={true}>{children}</OnMerchantPageContext>,
  });
  result.current.open();
  expect(showDetails).toHaveBeenCalled();
});
