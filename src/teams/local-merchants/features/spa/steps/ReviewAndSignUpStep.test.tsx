import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { act, screen, waitFor } from '@testing-library/react';
import { useEffect, useEffectEvent } from 'react';
import { StepNavigationProvider } from '../../gym/flow/step-navigation';
import { SPA_FLOW_STEPS, SpaBookingDataProvider, useSpaBookingData } from '../flow';
import { ReviewAndSignUpStep } from './ReviewAndSignUpStep';

const HOME = { uuid: 'home', lineOne: '48 Alder Court', city: 'Brooklyn', state: 'NY', zip: '11201', loanUuid: 'none' };
const CARD = { id: 7, uuid: 'card', issuer: 'thirdparty', brand: 'VISA', cardNumberLastFour: '7063' };
const ANSWERS: Record<string, object> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [CARD], bankAccounts: [] },
};

function Step() {
  const { setSelectedLocation, setSelectedService, setSelectedDate, setSelectedTime } = useSpaBookingData();
  const choose = useEffectEvent(() => {
    setSelectedLocation({ id: '1', name: 'SoHo', region: '', imageUrl: '', zelkLocationId: 'loc=equinox=null=1' });
    const option = { id: 1, minutes: 50, price: 100 };
    setSelectedService({ service: { id: 1, name: 'Massage' }, option, enhancements: [] } as never);
    setSelectedDate('2087-01-08' as never);
    setSelectedTime('10:30' as never);
  });
  useEffect(() => choose(), []);
  return <ReviewAndSignUpStep />;
}

test.each(['/resident/unit', '/wallet'])(
  'a treatment can be booked once %s has told what the order needs',
  async (late) => {
    let arrive = () => {};
    const arrival = new Promise<void>((resolve) => {
      arrive = resolve;
    });
    const get = async ({ url }: { url: string }) => {
      if (url === late) await arrival;
      return { data: ANSWERS[url] ?? {} };
    };
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    renderScreen(store, {
      Review: (
        <WalletProvider>
          <StepNavigationProvider steps={SPA_FLOW_STEPS}>
            <SpaBookingDataProvider>
              <Step />
            </SpaBookingDataProvider>
          </StepNavigationProvider>
        </WalletProvider>
      ),
    });
    const button = await screen.findByRole('button', { name: 'Book for $100.00' });
    const isBusy = () => button.getAttribute('aria-busy') === 'true';
    await act(async () => {});
    expect(isBusy()).toBe(true);
    await act(async () => arrive());
    await waitFor(() => expect(isBusy()).toBe(false));
  },
);
