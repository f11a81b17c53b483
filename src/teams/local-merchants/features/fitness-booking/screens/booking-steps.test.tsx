import { selectFitnessCartEntry, updateFitnessCart } from '@core/features/fitness/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showToast } from '@kit/toasts/show-toast';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { Provider } from 'react-redux';
import ChangeFitnessSeatScreen from './ChangeFitnessSeatScreen';
import ComplimentaryAddonsScreen from './ComplimentaryAddonsScreen';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('@core/services/navigation/navigation-ref', () => ({
  navigate: jest.fn(),
  returnTo: jest.fn(),
  navigationRef: { isReady: () => false },
}));
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({ useReceipt: () => jest.fn() }));
jest.mock('@kit/toasts/show-toast');
jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: { children: ReactNode; footer: ReactNode }) => [children, footer],
}));

const CLASS = 'barrys=1=barrys=7';
const ANSWERS: [path: RegExp, data: object][] = [
  [/addOns$/, { addOns: ['Towel', 'Water'].map((name) => ({ id: name, name })) }],
  [
    /seatMap$/,
    ['T1', 'T2'].map((label, yPosition) => ({ id: label, label, type: 'TREADMILL', coordinates: { yPosition } })),
  ],
  [/details$/, { brand: 'barrys', summaryDetails: { title: 'Tempo Run', startDateTime: '2099-01-05T12:00:00Z' } }],
  [/bookings$/, []],
];

const route = { params: { brand: 'barrys', zelkClassId: CLASS } } as never;

test.each<[string, ReactElement, string, object]>([
  [
    'extras',
    <ComplimentaryAddonsScreen key="extras" route={route} />,
    'Towel',
    { addOns: [{ id: 'Water', quantity: 1 }] },
  ],
  ['spot', <ChangeFitnessSeatScreen key="spot" route={route} />, 'T1', { spot: { id: 'T2' } }],
])('whoever changes the %s from the checkout and goes back finds the change', async (_, step, first, change) => {
  const get = async ({ url }: { url: string }) => ({ data: ANSWERS.find(([path]) => path.test(url))?.[1] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(<Provider store={store}>{step}</Provider>);
  fireEvent.click(await screen.findByText(first));
  fireEvent.click(await screen.findByText('Continue'));
  await act(async () => void store.dispatch(updateFitnessCart({ zelkClassId: CLASS, ...change })));
  fireEvent.click(screen.getByText('Continue'));
  expect(selectFitnessCartEntry(CLASS)(store.getState())).toMatchObject(change);
});

test('a spot can’t be changed anymore once the free cancellation of the class has ended', async () => {
  const cancellations = { cancellationWindowEndTime: '2020-01-04T22:00:00Z' };
  const summaryDetails = { startDateTime: '2099-01-05T12:00:00Z', cancellations };
  const ride = { brand: 'soulcycle', zelkClassId: 'soulcycle=1=1204=7', summaryDetails };
  const answers: typeof ANSWERS = [[/details$/, ride], [/bookings$/, [{ ...ride, id: 'booking' }]], ...ANSWERS];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([path]) => path.test(url))?.[1] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ChangeFitnessSeatScreen route={{ params: ride } as never} />
    </Provider>,
  );
  await screen.findByText('It’s too late to change your spot');
});

test.each<[string, string, (typeof ANSWERS)[number], string, string]>([
  [
    'of a class that was canceled elsewhere',
    'RESERVATION_NOT_FOUND',
    [/bookings$/, []],
    'Continue',
    'You no longer have a spot in this class.',
  ],
  [
    'to one that another rider takes first',
    'REQUESTED_SEAT_TAKEN',
    [/seatMap$/, [{ id: 'BIKE-8', label: '8', type: 'BIKE' }]],
    'Choose another spot',
    'That spot was just taken.',
  ],
])('whoever changes the spot %s reads so, and can choose again', async (_, code, change, next, title) => {
  const cancellations = { cancellationWindowEndTime: '2099-01-04T22:00:00Z' };
  const summaryDetails = { startDateTime: '2099-01-05T12:00:00Z', cancellations };
  const ride = { brand: 'soulcycle', zelkClassId: 'soulcycle=1=1204=7', summaryDetails };
  const answers: typeof ANSWERS = [
    [/details$/, ride],
    [/account$/, { email: 'ada@example.com' }],
    [/seatMap$/, [{ id: 'BIKE-7', label: '7', type: 'BIKE' }]],
    [/bookings$/, [{ ...ride, id: 'booking' }]],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([path]) => path.test(url))?.[1] ?? {} });
  const put = async () => {
    throw { isAxiosError: true, response: { status: 409, data: { error: { code } } } };
  };
  const store = createAppStore({ fetcher: { get, put }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ChangeFitnessSeatScreen route={{ params: { ...ride, bookingId: 'booking' } } as never} />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('7'));
  answers.unshift(change);
  fireEvent.click(screen.getByText('Change my spot'));
  await screen.findByText(next);
  await screen.findByText(title);
  expect(showToast).toHaveBeenCalledWith({ title, type: 'negative' });
});
