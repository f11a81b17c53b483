import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DisplayBlockRecord } from '@core/services/content/records';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { HomeFeed } from './HomeFeed';

jest.mock('@app/teams/consumer/features/getting-started/use-checklist', () => ({
  useChecklist: () => () => undefined,
}));

test('a hero says where it leads, and pictures come in the size that the content service made for them', () => {
  const link = { _modelApiKey: 'route', id: 'r', externalUrl: 'https://zelk.test/rent' };
  const background = {
    url: 'https://images.test/original',
    responsiveImage: { src: 'https://images.test/960', width: 960 },
  };
  const content = [
    { _modelApiKey: 'hero', id: 'h', title: 'Earn points', ctaText: 'Pay rent', cta: link, background },
    { _modelApiKey: 'tile', id: 't', title: 'Benefits', icon: { id: 'i', url: 'https://images.test/icon' }, link },
  ];
  const sections = [{ _modelApiKey: 'zfy_section', id: 's', content }];
  const { container } = render(
    <Provider store={createAppStore({ handleError: () => {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <HomeFeed blocks={[{ id: 'b', sections }] as unknown as DisplayBlockRecord[]} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.getByText('Pay rent')).toBeTruthy();
  expect(container.innerHTML).toContain('images.test/960');
  expect(container.innerHTML).toContain('images.test/icon');
  expect(container.innerHTML).not.toContain('images.test/original');
});
