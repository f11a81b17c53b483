import { EquinoxSignUpStateContext, type EquinoxSignUpStateValue } from '@core/features/gym/sign-up-state';
import { navigate } from '@core/services/navigation/navigation-ref';
import { renderHook } from '@testing-library/react';
import { getFitnessClassState } from './class-state';
import { useFitnessStudioSlotPress, useIsStudioSlotBooked } from './navigation';

jest.mock('@core/services/navigation/navigation-ref', () => {
  const navigate = jest.fn();
  return { navigate, returnTo: navigate };
});

const mockBookings = [{ zelkClassId: 'booked', isVelloraSeat: true }];
jest.mock('./requests', () => ({ useGetFitnessClassBookingsV2Query: () => ({ data: mockBookings }) }));

beforeEach(() => jest.clearAllMocks());

const time = '2025-03-05T18:30:00';
const now = Date.parse('2025-03-05T12:00:00Z');

test.each<[object, object, string]>([
  [{ zelkClassId: undefined }, {}, 'VELLORA_CLASS_NOT_BOOKABLE'],
  [{ isVelloraClass: true }, { isClassBooked: true, canTakeVelloraSeat: false }, 'BOOKED'],
  [{}, { canTakeVelloraSeat: false }, 'REGULAR_SEAT_BOOKABLE'],
  [{ availableSpots: 0 }, {}, 'NO_SPOTS_AVAILABLE'],
  [{ availableSpots: undefined }, {}, 'NO_SPOTS_AVAILABLE'],
  [{ availableSpots: undefined, brand: 'soulcycle' }, {}, 'REGULAR_SEAT_BOOKABLE'],
  [{ isVelloraClass: true, availableVelloraSpots: 2 }, {}, 'VELLORA_CLASS_VELLORA_SEAT_BOOKABLE'],
  [{ isVelloraClass: true, availableVelloraSpots: 2 }, { canTakeVelloraSeat: false }, 'VELLORA_CLASS_NOT_BOOKABLE'],
  [{ isVelloraClass: true }, {}, 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE'],
  [{ startDateTime: '2025-03-05T12:00:00Z' }, {}, 'NO_SPOTS_AVAILABLE'],
  [{ startDateTime: '2025-03-05T05:00:00', locationTimezone: 'America/Los_Angeles' }, {}, 'REGULAR_SEAT_BOOKABLE'],
  [{ brand: 'equinox', startDateTime: '2025-03-06T14:00:00Z' }, {}, 'EQUINOX_BOOKABLE'],
  [{ brand: 'equinox', startDateTime: '2025-03-06T14:01:00Z' }, {}, 'EQUINOX_ADD_TO_CAL'],
])('a class with %j for a member with %j is %s', (item, member, status) => {
  const open = { zelkClassId: 'a', canBook: true, availableSpots: 3, ...item };
  expect(getFitnessClassState(open, { isClassBooked: false, canTakeVelloraSeat: true, now, ...member })).toBe(status);
});

describe('a studio’s slot', () => {
  function press(item: object, gym?: Partial<EquinoxSignUpStateValue>) {
    const offer = { categoryDetails: { fitness: [{ zelkClassId: 'a', startDateTime: time, ...item }] } };
    const fallback = jest.fn();
    renderHook(() => useFitnessStudioSlotPress(offer, fallback), {
      wrapper: ({ children }) => (
        <EquinoxSignUpStateContext value={(gym as EquinoxSignUpStateValue) ?? null}>
          {children}
        </EquinoxSignUpStateContext>
      ),
    }).result.current({ time });
    return fallback;
  }

  test.each<[object, string, object]>([
    [{ brand: 'y7' }, 'FitnessCheckout', { brand: 'y7', zelkClassId: 'a' }],
    [{ brand: 'barrys' }, 'ChangeFitnessSeat', { bookingStatus: 'REGULAR_SEAT_BOOKABLE' }],
    [
      { brand: 'y7', isVelloraClass: true },
      'ChangeFitnessSeat',
      { bookingStatus: 'VELLORA_CLASS_VELLORA_SEAT_BOOKABLE' },
    ],
    [{ brand: 'y7', zelkClassId: 'booked' }, 'FitnessClassV2', { zelkClassId: 'booked', isForVellora: true }],
  ])('of %j opens %s', (item, screen, params) => {
    press(item);
    expect(navigate).toHaveBeenCalledWith(screen, expect.objectContaining(params));
  });

  test.each([
    ['a', false],
    ['booked', true],
  ])('of the class "%s" reads as booked: %s', (zelkClassId, isBooked) => {
    const offer = { categoryDetails: { fitness: [{ zelkClassId, brand: 'y7', startDateTime: time }] } };
    expect(renderHook(() => useIsStudioSlotBooked(offer, { time })).result.current).toBe(isBooked);
  });

  test('of the gym partner is left to the gym feature, and one without a class falls back', () => {
    const item = { brand: 'equinox', classInstanceDeeplink: 'https://gym.example/a' };
    const openClass = jest.fn();
    press(item, { openClass });
    expect(openClass).toHaveBeenCalledWith(item.classInstanceDeeplink);
    expect(press({})).toHaveBeenCalled();
    expect(navigate).not.toHaveBeenCalled();
    expect(() => press(item)).toThrow('EquinoxFlowProvider');
  });
});
