import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useTask } from './use-task';

/**
 * `useTask` for a page or dialog that shows the failure in itself, as `error`. A member who has left it meanwhile gets a
 * banner: silence would read as success.
 */
export const useInlineTask = (failureText: string) => useTask(failureText, useRefusalNotice());
