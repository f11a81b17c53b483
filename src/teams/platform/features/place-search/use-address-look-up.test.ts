import type { AddressPrediction } from '@core/features/places/types';
import { getAddressDetails } from '@core/features/residence/place-details';
import type { PlaceDetails } from '@core/features/residence/types';
import { act, renderHook } from '@testing-library/react';
import { useAddressLookUp } from './use-address-look-up';

jest.mock('@core/features/flags/use-feature-flags', () => ({ useFeatureFlags: () => ({}) }));
jest.mock('@core/features/residence/place-details', () => ({ getAddressDetails: jest.fn() }));

test('the address that was chosen last fills the form, though an earlier one arrives later', async () => {
  const answers: ((city: string) => void)[] = [];
  jest.mocked(getAddressDetails).mockImplementation(
    () =>
      new Promise((resolve) => {
        answers.push((city) => {
          const component = { long_name: city, short_name: city, types: ['locality'] };
          resolve({ result: { address_components: [component] } } as PlaceDetails);
        });
      }),
  );
  const cities: string[] = [];
  const { result } = renderHook(() => useAddressLookUp());
  const choose = () => result.current({} as AddressPrediction, '', ({ city }) => void cities.push(city));
  const choices = [choose(), choose()];
  await act(async () => {
    answers[1]?.('Boston');
    answers[0]?.('Austin');
    await Promise.all(choices);
  });
  expect(cities).toEqual(['Boston']);
});
