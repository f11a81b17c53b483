import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { screen } from '@testing-library/react';
import { addDays } from 'date-fns/addDays';
import ClassBrowserScreen from './ClassBrowserScreen';

const inDays = (count: number) => addDays(new Date(), count);

test.each([
  ['the day that its link names', toCalendarDate(inDays(3)), formatDate(inDays(3), 'MMM D')],
  ['today, when nobody can list that day', '2099-99-99', 'Today'],
])('the classes open on %s', async (_case, day, label) => {
  const get = () => new Promise(() => {});
  const store = createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { FitnessFlow: ClassBrowserScreen }, { params: { day } });
  expect((await screen.findByRole('button', { pressed: true, name: new RegExp(label) })).textContent).toContain(label);
});
