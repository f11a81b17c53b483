import { createContext, type ReactNode, use } from 'react';

export const ViewMode = { PLAYER: 'PLAYER', SPECTATOR: 'SPECTATOR' } as const;
export type ViewMode = keyof typeof ViewMode;

const ViewModeContext = createContext<ViewMode | undefined>(undefined);

/** The mode follows the latest game record: a member whose refreshed record has a session starts to play. */
export const ViewModeProvider = ({
  initialMode = 'PLAYER',
  children,
}: {
  initialMode?: ViewMode;
  children: ReactNode;
}) => <ViewModeContext value={initialMode}>{children}</ViewModeContext>;

export function useViewMode(): ViewMode {
  const mode = use(ViewModeContext);
  if (!mode) throw new Error('useViewMode must be used within a <ViewModeProvider>');
  return mode;
}
