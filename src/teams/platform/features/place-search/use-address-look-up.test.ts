import type { AddressPrediction } from '@core/features/places/types';
import { getAddressDetails } from '@core/features/residence/place-details';
import type { PlaceDetails } from '@core/features/residence/types';
import { renderHook } from '@testing-library/react';
import { useAddressLookUp } from './use-address-look-up';

jest.mock('@core/features/flags/use-feature-flags', () => ({ useFeatureFlags: () => ({}) }));
jest.mock('@core/features/residence/place-details', () => ({ getAddressDetails: jest.fn() }));

test.each([
  ['earlier', [0, 1], [true, false]],
  ['later', [1, 0], [false, false]],
])(
  'the address that was chosen last fills the form, which waits for it, though another arrives %s',
  async (_, order, waits) => {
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
    const setFilling = jest.fn();
    const { result } = renderHook(() => useAddressLookUp({ isFilling: true, setFilling }));
    const choose = () => result.current({} as AddressPrediction, '', ({ city }) => void cities.push(city));
    const choices = [choose(), choose()];
    const isFilling: boolean[] = [];
    for (const choice of order) {
      answers[choice]?.(['Austin', 'Boston'][choice] ?? '');
      await choices[choice];
      isFilling.push(setFilling.mock.lastCall?.[0]);
    }
    expect(isFilling).toEqual(waits);
    expect(cities).toEqual(['Boston']);
  },
);
