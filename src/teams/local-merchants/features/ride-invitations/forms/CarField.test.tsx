import { OfferProvider } from '@app/teams/local-merchants/features/car-service/context/offer';
import { format } from '@core/services/errors/zelk-error';
import { render, screen } from '@testing-library/react';
import { FormProvider, useForm } from 'react-hook-form';
import { BlacklaneCarField } from './CarField';

function Field({ error }: { error: Error }) {
  const query = { isUninitialized: false, isFetching: false, isError: true, refetch: () => {} };
  return (
    <FormProvider {...useForm()}>
      <OfferProvider offer={null}>
        <BlacklaneCarField fares={{ ...query, error: format(error), data: { fareEstimates: [] } }} />
      </OfferProvider>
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
