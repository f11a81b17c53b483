/*
 * Builds the two props that give a stack navigator's screens their look and their frame. Both find
 * the entry of a route by its name; the presentation that comes out of screenOptions reaches
 * screenLayout as options, and decides there whether the frame is told of a modal or a transparent
 * screen.
 */
import type { ScreenOptions } from '@core/services/navigation/route-entry';
import type { ReactElement } from 'react';
import { presented, startsBelowStatusBar } from './screen-options';
import type { RootStackProps } from './stack-types';

interface Opened {
  route: { name: string; params?: object };
}

interface Drawn extends Opened {
  children: ReactElement;
  options: { presentation?: string };
}

/** What the phones' stack and the browser's give every screen: how it comes in, and what stands around it. */
export function aroundScreens({ screens, frame: Frame }: RootStackProps) {
  // A name that isn't in the list gives undefined, and such a route needs no sign-in.
  const entryOf = (name: string) => screens.find((screen) => screen.name === name);
  return {
    screenOptions: ({ route }: Opened): ScreenOptions => presented(entryOf(route.name)?.options, route.params),
    screenLayout: ({ children, route, options }: Drawn) => (
      <Frame
        name={route.name}
        params={route.params as Record<string, unknown> | undefined}
        needsSignIn={entryOf(route.name)?.needsSignIn}
        isModal={startsBelowStatusBar(options.presentation)}
        isTransparent={options.presentation === 'transparentModal'}
      >
        {children}
      </Frame>
    ),
  };
}
