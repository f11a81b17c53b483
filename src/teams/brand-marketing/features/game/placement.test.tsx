import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';

jest.mock('./SundrelTile', () => ({ __esModule: true, default: () => 'The game' }));

test.each([
  ['vellora_sundrel', true],
  ['vellora_drops', false],
])('the placement %s without offers: game %s', async (name, hasGame) => {
  const item = {
    id: name,
    name,
    blockType: { blockName: 'TILE' },
    blockDisplayMobile: { blockDisplayType: 'CAROUSEL' },
  } as never;
  render(
    <Provider store={createAppStore({} as ThunkExtra)}>
      <PlxPlacementRenderer item={item} offers={[]} />
    </Provider>,
  );
  if (hasGame) await screen.findByText('The game');
  else expect(screen.queryByText('The game')).toBeNull();
});
