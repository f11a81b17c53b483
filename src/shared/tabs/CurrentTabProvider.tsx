import { createContext, type ReactNode, useContext, useState } from 'react';

type SetRoute = (route: string | undefined) => void;

/** Two channels: a view that only sets the route is not drawn again when it changes. */
const RouteContext = createContext<string | undefined>(undefined);
const SetRouteContext = createContext<SetRoute | undefined>(undefined);

/** Keeps which home tab is current. */
export function CurrentTabProvider({ children }: { children: ReactNode }) {
  const [route, setRoute] = useState<string>();
  return (
    <SetRouteContext value={setRoute}>
      <RouteContext value={route}>{children}</RouteContext>
    </SetRouteContext>
  );
}

export const useCurrentTabRoute = () => useContext(RouteContext);

export function useSetCurrentTabRoute(): SetRoute {
  const setRoute = useContext(SetRouteContext);
  if (!setRoute) throw new Error('useSetCurrentTabRoute must be used within CurrentTabProvider');
  return setRoute;
}

export function useCurrentTab() {
  const currentTabRoute = useContext(RouteContext);
  const setCurrentTabRoute = useContext(SetRouteContext);
  if (!setCurrentTabRoute) throw new Error('useCurrentTab must be used within CurrentTabProvider');
  return { currentTabRoute, setCurrentTabRoute };
}
