import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { zelkCashBenefitsApi } from '../requests';
import type { ZelkCashBenefit } from '../types';
import { useRedeemBenefit } from '../use-redeem-benefit';
import { ZelkCashBenefitCard } from './ZelkCashBenefitCard';

const redeemed: ZelkCashBenefit = {
  backendItemId: 'GRUB_HUB',
  partnerName: 'GrubHub',
  costCents: asCents(1000),
  creditCents: asCents(1000),
  status: 'REDEEMED',
  eligibility: { eligible: false, reason: 'It’s available again next month.' },
};

test('a code that was paid for and couldn’t be loaded can be asked for again', async () => {
  const codes = jest.fn().mockRejectedValueOnce({ status: 500 });
  codes.mockResolvedValue({ data: [{ promoCode: { code: 'ZELK-A1DB3193' } }] });
  const store = createAppStore({ fetcher: { get: codes }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Benefit: <ZelkCashBenefitCard benefit={redeemed} /> });
  fireEvent.click(screen.getByText('Details and terms'));
  await screen.findByText('We couldn’t load your code');
  expect(screen.queryByText('It’s available again next month.')).toBeNull();
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText('ZELK-A1DB3193');
});

test('the code of a new month takes the place of the last one, also when it was redeemed on another screen', async () => {
  let code = 'ZELK-JANUARY';
  const get = async () => ({ data: [{ promoCode: { code } }] });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Benefit: <ZelkCashBenefitCard benefit={redeemed} /> });
  fireEvent.click(screen.getByText('Details and terms'));
  await screen.findByText('ZELK-JANUARY');
  fireEvent.click(screen.getByText('Done'));
  await waitFor(() => expect(screen.queryByText('ZELK-JANUARY')).toBeNull());

  code = 'ZELK-FEBRUARY';
  fireEvent.click(screen.getByText('Details and terms'));
  await screen.findByText('ZELK-FEBRUARY');
});

test('a benefit is no longer offered when its member hears that it is redeemed', async () => {
  const { getZelkCashRedemptions } = zelkCashBenefitsApi.endpoints;
  const offered = { ...redeemed, backendItemId: 'LYFT', status: 'AVAILABLE', eligibility: { eligible: true } };
  let benefit: ZelkCashBenefit = offered;
  const get = async () => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    return { data: [benefit] };
  };
  const post = async () => {
    benefit = redeemed;
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  await store.dispatch(getZelkCashRedemptions.initiate());
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useRedeemBenefit(offered), { wrapper });
  await act(async () => expect(await result.current.redeem()).toMatchObject({ kind: 'accepted' }));
  expect(getZelkCashRedemptions.select()(store.getState()).data?.[0]?.status).toBe('REDEEMED');
});
