import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { LowestDownPayment, LowestRate, MORTGAGE_OPTIONS, type MortgageOptimization } from '../constants';
import type { PropertyDetails } from '../types';
import { PricingSection } from './PricingSection';

function Home() {
  const [optimization, setOptimization] = useState<MortgageOptimization>(LowestDownPayment);
  return (
    <>
      <button type="button" onClick={() => setOptimization(LowestRate)}>
        Lowest rate
      </button>
      <PricingSection
        home={{ listingId: 'loft' } as PropertyDetails}
        optimization={optimization}
        onOptimizationChange={setOptimization}
      />
    </>
  );
}

test('a screen reader says the monthly payment of another mortgage, and not the first one', async () => {
  const get = async ({ params }: { params?: { downPaymentPercent?: number } }) => {
    const isLowestRate = params?.downPaymentPercent === MORTGAGE_OPTIONS[LowestRate].downPaymentPercent;
    return { data: { monthlyPayment: isLowestRate ? 3100 : 3900 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Home });
  await screen.findByText('$3,900');
  expect(screen.queryByText(/^Monthly payment: /)).toBeNull();
  fireEvent.click(screen.getByText('Lowest rate'));
  expect((await screen.findByText('Monthly payment: $3,100')).closest('[aria-live=polite]')).toBeTruthy();
});
