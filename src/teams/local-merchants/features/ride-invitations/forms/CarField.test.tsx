import { OfferProvider } from '@app/teams/local-merchants/features/car-service/context/offer';
import type { BlacklaneFareEstimate } from '@core/features/rides/types';
import { format } from '@core/services/errors/zelk-error';
import { fireEvent, render, screen } from '@testing-library/react';
import { FormProvider, useForm, useWatch } from 'react-hook-form';
import { BlacklaneCarField } from './CarField';

const noFares = { isUninitialized: false, isFetching: false, isLoading: false, isError: false, refetch: () => {} };

function Field({ error, fareEstimates = [] }: { error?: Error; fareEstimates?: BlacklaneFareEstimate[] }) {
  const form = useForm({ defaultValues: { fareEstimate: null, cost: null } });
  const query = { ...noFares, ...(error && { isError: true, error: format(error) }) };
  return (
    <FormProvider {...form}>
      <OfferProvider offer={null}>
        <BlacklaneCarField fares={{ ...query, data: { fareEstimates } }} />
      </OfferProvider>
      <output>{JSON.stringify(useWatch({ control: form.control, name: 'cost' }))}</output>
    </FormProvider>
  );
}

const failure = (message: string, response?: object) =>
  Object.assign(new Error(message), { isAxiosError: true, response });

test.each([
  ['a lost connection', failure('Network Error'), 'Please try again.'],
  ['a refusal without a text', failure('Request failed with status code 409', { status: 409 }), 'Please try again.'],
  [
    'a refusal with one',
    failure('', { status: 422, data: { error: { code: 'FAR', message: 'That’s too far for a ride.' } } }),
    'That’s too far for a ride.',
  ],
])('why there are no prices, in words for members: %s', (_case, error, text) => {
  render(<Field error={error} />);
  expect(screen.getByText(text)).toBeTruthy();
});

test('the price is that of the chosen car, also where one token stands for the whole trip', () => {
  const fareEstimates = [
    { rideType: 'business_class', costToken: 'trip', priceCents: 8000 },
    { rideType: 'first_class', costToken: 'trip', priceCents: 14_000 },
  ] as BlacklaneFareEstimate[];
  render(<Field fareEstimates={fareEstimates} />);
  fireEvent.click(screen.getByText('First Class'));
  expect(screen.getByRole('status').textContent).toBe('{"priceCents":14000}');
});
