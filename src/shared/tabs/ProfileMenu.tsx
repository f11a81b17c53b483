import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { createContext, lazy, type ReactNode, Suspense, useContext, useState } from 'react';
import { useCurrentTabRoute } from './CurrentTabProvider';

const NavigationHeaderModal = lazy(untilLoaded(() => import('./NavigationHeaderModal')));

const OpenMenuContext = createContext((): void => {
  throw new Error('The profile menu needs a ProfileMenuProvider');
});

/** Holds the profile menu above the tabs: a tab's header is replaced while the tab loads, and would forget the press. */
export function ProfileMenuProvider({ children }: { children: ReactNode }) {
  const tab = useCurrentTabRoute();
  const [opened, setOpened] = useState<{ tab?: string }>();
  // A link or a notification may open another tab, which it would cover.
  if (opened && opened.tab !== tab) setOpened(undefined);
  return (
    <OpenMenuContext value={() => setOpened({ tab })}>
      {children}
      {opened && (
        <Suspense fallback={null}>
          <NavigationHeaderModal onClosed={() => setOpened(undefined)} />
        </Suspense>
      )}
    </OpenMenuContext>
  );
}

export const useOpenProfileMenu = () => useContext(OpenMenuContext);
