import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { createContext, lazy, type ReactNode, Suspense, useContext, useState } from 'react';

const NavigationHeaderModal = lazy(untilLoaded(() => import('./NavigationHeaderModal')));

const OpenMenuContext = createContext((): void => {
  throw new Error('The profile menu needs a ProfileMenuProvider');
});

/** Holds the profile menu above the tabs: a tab's header is replaced while the tab loads, and would forget the press. */
export function ProfileMenuProvider({ children }: { children: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <OpenMenuContext value={() => setOpen(true)}>
      {children}
      {isOpen && (
        <Suspense fallback={null}>
          <NavigationHeaderModal onClosed={() => setOpen(false)} />
        </Suspense>
      )}
    </OpenMenuContext>
  );
}

export const useOpenProfileMenu = () => useContext(OpenMenuContext);
