/*
 * Renders the feed from hand-made content records and checks what appears: links and pictures,
 * steps whose progress is still unknown, finished checklists and empty sections. One helper builds
 * the store and the section, and the tests differ in the records and in how the faked request for
 * progress is answered.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { retryFailedQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DisplayBlockRecord } from '@core/services/content/records';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { act, screen } from '@testing-library/react';
import { HomeFeed } from './HomeFeed';

/**
 * Passing a get function also signs the member in. Without one there are no tokens, which suits
 * tests that don't depend on progress.
 */
function renderFeed(content?: object[], get?: () => Promise<object>) {
  const sections = [{ _modelApiKey: 'zfy_section', id: 's', content }];
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  if (get) store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const blocks = [{ id: 'b', sections }] as unknown as DisplayBlockRecord[];
  return { store, ...renderScreen(store, { Feed: <HomeFeed blocks={blocks} /> }) };
}

test('a hero says where it leads, and pictures come in the size that the content service made for them', () => {
  const link = { _modelApiKey: 'route', id: 'r', externalUrl: 'https://zelk.test/rent' };
  // Both addresses are given, so that the test can tell which one is used: the 960 picture has to
  // win over the original.
  const background = {
    url: 'https://images.test/original',
    responsiveImage: { src: 'https://images.test/960', width: 960 },
  };
  const content = [
    { _modelApiKey: 'hero', id: 'h', title: 'Earn points', ctaText: 'Pay rent', cta: link, background },
    { _modelApiKey: 'hero', id: 'u', title: 'See the guide', cta: null, ctaUrl: 'https://zelk.test/guide' },
    { _modelApiKey: 'tile', id: 't', title: 'Benefits', icon: { id: 'i', url: 'https://images.test/icon' }, link },
  ];
  // Where a word takes half of a line, rows leave their pictures out.
  jest.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(390);
  const { container } = renderFeed(content);
  expect(screen.getByText('Pay rent')).toBeTruthy();
  expect(screen.getByText('See the guide')).toBeTruthy();
  expect(container.innerHTML).toContain('images.test/960');
  expect(container.innerHTML).toContain('images.test/icon');
  expect(container.innerHTML).not.toContain('images.test/original');
});

test('a step waits until it is known whether it is finished, also after a failure', async () => {
  const ctaRoute = { _modelApiKey: 'route', id: 'r', externalUrl: 'https://zelk.test/rent' };
  const step = { _modelApiKey: 'checklist_item', id: 'c', title: 'Pay your rent', ctaRoute };
  const other = { ...step, _modelApiKey: 'tile', id: 't', title: 'Benefits', link: ctaRoute };
  // Each request replaces this pair, so after the retry it settles the second request and no
  // longer the failed one.
  let answer = { resolve: (_: object) => {}, reject: (_: object) => {} };
  const { store } = renderFeed([step, other], () => {
    return new Promise((resolve, reject) => {
      answer = { resolve, reject };
    });
  });
  expect(screen.queryByText('Pay your rent')).toBeNull();
  // After the failure the tile shows up and the step stays away, since showing it as open could be
  // wrong.
  await act(async () => answer.reject({ code: 'DOWN', status: 503 }));
  await screen.findByText('Benefits');
  expect(screen.queryByText('Pay your rent')).toBeNull();
  // The retry is still unanswered at the next check, so the step must not flash up meanwhile.
  act(() => retryFailedQueries(store, Date.now()));
  expect(screen.queryByText('Pay your rent')).toBeNull();
  await act(async () => answer.resolve({ data: { actions: [{ actionType: 'PAY_RENT', status: 'OPEN' }] } }));
  await screen.findByText('Pay your rent');
});

test.each([
  ['goes once its steps are finished: what only leads somewhere never is', 'COMPLETE', false],
  ['stays while one of its steps is open', 'OPEN', true],
])('a checklist %s', async (_, status, isShown) => {
  // The id doubles as the title, which is how the last step is found below. Its link is a deep
  // link, since progress is looked up by where a step leads.
  const item = (id: string, path: string) => ({
    ...{ _modelApiKey: 'checklist_item', id, title: id },
    ctaRoute: { _modelApiKey: 'route', id, externalUrlMobile: `${DEEP_LINK_SCHEME}${path}` },
  });
  // The rewards action stays open in both cases, yet it must not keep the list alive: “See status”
  // only leads somewhere. Linking a card is done in both, so paying rent alone decides.
  const actions = [
    { actionType: 'CARD_LINKING', status: 'COMPLETE' },
    { actionType: 'PAY_RENT', status },
    { actionType: 'REWARDS', status: 'OPEN' },
  ];
  const content = [item('Link a card', 'wallet/add'), item('Pay rent', 'rent'), item('See status', 'rewards/status')];
  const get = jest.fn(async () => ({ data: { actions } }));
  renderFeed(content, get);
  await act(async () => {});
  // Makes sure that the outcome rests on the answered actions and not on a request that was left
  // out.
  expect(get).toHaveBeenCalled();
  expect(screen.queryByText('See status') !== null).toBe(isShown);
});

// Content is undefined here, which must count as an empty list and not stop the render.
test('a section whose list the content service leaves out takes nothing else with it', () => {
  expect(renderFeed(undefined).container.textContent).toBe('');
});
