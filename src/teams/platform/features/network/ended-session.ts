import { tokenManager } from '@app/teams/platform/features/session/token-manager';

/** Whether the member who began a request has left since. What nobody in particular asked for belongs to no session. */
export const hasSessionEnded = (session: number | undefined): boolean =>
  session !== undefined && session !== tokenManager.currentSession();
