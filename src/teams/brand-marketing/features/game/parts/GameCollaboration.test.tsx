import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { GAME_COLORS } from '../theme';
import { GameCollaboration } from './GameCollaboration';

const mockUseTheme = useZelkTheme;
jest.mock('@app/teams/member-rewards/features/placements/PlxPlacementRenderer', () => ({
  PlxPlacementRenderer: () => `offers in ${mockUseTheme().type} colors`,
}));
jest.mock('@app/shared/offers/PLXDisclaimers', () => ({ PLXDisclaimers: () => null }));
jest.mock('@core/features/placements/requests', () => ({
  usePLXScreenPlacements: () => ({ data: { placements: [{ id: 'chefs' }] } }),
}));

test('the offers in the game, whose cards have the surfaces of the app’s mode, have its colors too', () => {
  render(
    <ThemeProvider colorOptions={GAME_COLORS}>
      <GameCollaboration content={{ collaboration_placement_id: 'chefs', collaboration_screen_id: 'game' }} />
    </ThemeProvider>,
  );
  expect(screen.getByText('offers in light colors')).toBeTruthy();
});
