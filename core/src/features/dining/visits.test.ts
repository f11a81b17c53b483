import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { diningApi, getVisits } from './requests';
import { VisitStatus } from './types';

test('visits that were being read before a payment don’t pass for those after it', async () => {
  const answers: ((status: string) => void)[] = [];
  const get = () =>
    new Promise((resolve) => {
      answers.push((status) =>
        resolve({ data: { visits: [{ visit: { id: 'a', merchantId: '7', status }, checks: [] }] } }),
      );
    });
  const fetcher = { get: ({ url }: { url: string }) => (url === '/pos/visits' ? get() : { data: { name: 'Sora' } }) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { initiate, select } = diningApi.endpoints.getDiningVisits;
  const settle = () => new Promise((resolve) => setTimeout(resolve, 10));
  void dispatch(initiate());
  await settle();
  void dispatch(getVisits());
  answers[0]?.(VisitStatus.InProgress);
  await settle();
  answers[1]?.(VisitStatus.Completed);
  await settle();
  expect(select()(getState() as never).data?.visits[0]?.visit.status).toBe(VisitStatus.Completed);
});
