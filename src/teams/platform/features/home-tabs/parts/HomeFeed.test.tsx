import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DisplayBlockRecord } from '@core/services/content/records';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { HomeFeed } from './HomeFeed';

const mockChecklist = { isLoading: false, findProgress: () => ({ isDone: false }) };
jest.mock('@app/teams/consumer/features/getting-started/use-checklist', () => ({
  useChecklist: () => mockChecklist,
}));

function renderFeed(content?: object[]) {
  const sections = [{ _modelApiKey: 'zfy_section', id: 's', content }];
  return render(
    <Provider store={createAppStore({ handleError: () => {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <HomeFeed blocks={[{ id: 'b', sections }] as unknown as DisplayBlockRecord[]} />
      </ThemeProvider>
    </Provider>,
  );
}

test('a hero says where it leads, and pictures come in the size that the content service made for them', () => {
  const link = { _modelApiKey: 'route', id: 'r', externalUrl: 'https://zelk.test/rent' };
  const background = {
    url: 'https://images.test/original',
    responsiveImage: { src: 'https://images.test/960', width: 960 },
  };
  const content = [
    { _modelApiKey: 'hero', id: 'h', title: 'Earn points', ctaText: 'Pay rent', cta: link, background },
    { _modelApiKey: 'hero', id: 'u', title: 'See the guide', cta: null, ctaUrl: 'https://zelk.test/guide' },
    { _modelApiKey: 'tile', id: 't', title: 'Benefits', icon: { id: 'i', url: 'https://images.test/icon' }, link },
  ];
  const { container } = renderFeed(content);
  expect(screen.getByText('Pay rent')).toBeTruthy();
  expect(screen.getByText('See the guide')).toBeTruthy();
  expect(container.innerHTML).toContain('images.test/960');
  expect(container.innerHTML).toContain('images.test/icon');
  expect(container.innerHTML).not.toContain('images.test/original');
});

test('a step waits for its progress: a finished one would look open until then', () => {
  const ctaRoute = { _modelApiKey: 'route', id: 'r', externalUrl: 'https://zelk.test/rent' };
  const step = { _modelApiKey: 'checklist_item', id: 'c', title: 'Pay your rent', ctaRoute };
  mockChecklist.isLoading = true;
  const { unmount } = renderFeed([step]);
  expect(screen.queryByText('Pay your rent')).toBeNull();
  unmount();
  mockChecklist.isLoading = false;
  renderFeed([step]);
  expect(screen.getByText('Pay your rent')).toBeTruthy();
});

test('a section whose list the content service leaves out takes nothing else with it', () => {
  expect(renderFeed(undefined).container.textContent).toBe('');
});
