import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen, waitFor } from '@testing-library/react';
import { useEffect, useEffectEvent } from 'react';
import { Provider } from 'react-redux';
import { StepNavigationProvider } from '../../gym/flow/step-navigation';
import { SPA_FLOW_STEPS, SpaBookingDataProvider, useSpaBookingData } from '../flow';
import { SelectSpaDayStep } from './SelectSpaDayStep';

function Step() {
  const { setSelectedLocation, setSelectedService } = useSpaBookingData();
  const choose = useEffectEvent(() => {
    setSelectedLocation({ id: '1', name: 'SoHo', region: '', imageUrl: '', zelkLocationId: 'loc=equinox=null=1' });
    setSelectedService({ service: { id: 1, name: 'Massage' }, option: { id: 1, minutes: 50 } } as never);
  });
  useEffect(() => choose(), []);
  return <SelectSpaDayStep />;
}

afterEach(() => jest.useRealTimers());

test('a spa’s calendar that was left open shows the open days of the month that has begun since', async () => {
  jest.useFakeTimers({ now: new Date(2026, 11, 31, 22), advanceTimers: true });
  const post = async ({ body: { year, month } }: { body: Record<'year' | 'month', string> }) => ({
    data: { availableDates: [`${year}-${month}-31`] },
  });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <StepNavigationProvider steps={SPA_FLOW_STEPS}>
          <SpaBookingDataProvider>
            <Step />
          </SpaBookingDataProvider>
        </StepNavigationProvider>
      </NavigationContainer>
    </Provider>,
  );
  const isOpen = (name: RegExp) => expect(screen.getByRole<HTMLButtonElement>('button', { name }).disabled).toBe(false);
  await waitFor(() => isOpen(/December 31/));
  jest.setSystemTime(new Date(2027, 0, 1, 9));
  await waitFor(() => isOpen(/January 31/), { timeout: 3000 });
});
