import { isHomeTab } from '@core/services/navigation/route-names';
import { CommonActions, type NavigationAction, type NavigationState, type Router } from '@react-navigation/native';
import { TAKEN_OVER } from './taken-over';

interface ScreenPayload {
  name?: string;
  params?: object;
}

/** Opens the screen that does the job of a name without one. */
function withOwnScreen(payload: ScreenPayload | undefined): ScreenPayload | undefined {
  const [name, params] = TAKEN_OVER[payload?.name ?? ''] ?? [];
  return name ? { ...payload, name, params: params ? { ...payload?.params, ...params } : payload?.params } : payload;
}

const OPENING = ['NAVIGATE', 'PUSH', 'POP_TO'];

/**
 * Home tabs are named like any other screen, from anywhere: the root brings the one set of tabs to the front,
 * closes what lay on it and lets it show the tab. A second set of tabs never comes onto the stack.
 */
export function findHomeTabs(action: NavigationAction): NavigationAction {
  const { type } = action;
  if (!OPENING.includes(type)) return action;
  const payload = withOwnScreen(action.payload as ScreenPayload | undefined);
  if (payload?.name === 'HomeTabs') return { ...action, type: 'NAVIGATE', payload: { ...payload, pop: true } };
  if (!isHomeTab(payload?.name)) return payload === action.payload ? action : { ...action, payload };
  return {
    ...action,
    type: 'NAVIGATE',
    payload: { name: 'HomeTabs', params: { screen: payload?.name, params: payload?.params }, pop: true },
  };
}

/** After a sign-in the screen that asked for it stands alone. Nothing stays beneath the tabs that follow it. */
function homeAlone({ payload }: NavigationAction): NavigationAction {
  const { params } = (payload ?? {}) as ScreenPayload;
  return CommonActions.reset({ index: 0, routes: [{ name: 'HomeTabs', params }] });
}

/** Receipts close the screens that led to them to get home, or go to the top of the stack; Back closes the only screen. */
const closesAll = ({ type, payload }: NavigationAction, { index }: NavigationState) =>
  type === 'POP_TO_TOP' || (type === 'POP' && (payload as { count: number }).count > index);

export const rootRouter = <State extends NavigationState, Action extends NavigationAction>(
  original: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction(state, action, options) {
    const found = findHomeTabs(action);
    const isHome = found !== action && (found.payload as ScreenPayload | undefined)?.name === 'HomeTabs';
    const isHomeMissing = (isHome || closesAll(found, state)) && !state.routes.some(({ name }) => name === 'HomeTabs');
    const next = original.getStateForAction(state, (isHomeMissing ? homeAlone(found) : found) as Action, options);
    // A reset that only lists screens would start a new stack, and the browser's Back would lead to the closed ones.
    return next?.stale === false || !next ? next : { ...original.getRehydratedState(next, options), key: state.key };
  },
});
