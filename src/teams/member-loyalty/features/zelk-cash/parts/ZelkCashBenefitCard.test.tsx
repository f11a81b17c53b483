import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ZelkCashBenefit } from '../types';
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
