import type { AppLinking } from '@app/teams/platform/features/links/linking-config';

/** On phones the navigation container itself listens for links while the app runs. */
export function useRunningLinks(_linking: AppLinking) {}
