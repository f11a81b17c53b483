/*
 * Registers the checklist screen under my-home/checklist, loads its code on demand, and adds its
 * optional parameter to the shared map of route parameters.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `itemId` opens that task. */
    MoveInChecklist: { itemId?: string } | undefined;
  }
}

export const checklistScreens: RouteEntry[] = [
  {
    name: 'MoveInChecklist',
    path: 'my-home/checklist',
    getComponent: lazyScreen(() => import('./MoveInChecklistScreen')),
  },
];
