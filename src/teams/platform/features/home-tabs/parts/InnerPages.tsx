import type { ComponentType, ReactNode } from 'react';
import { Suspense } from 'react';
import { ScreenLoading } from '../../../parts/ScreenLoading';
import { ErrorBoundary } from '../../error-boundaries/ErrorBoundary';
import { createTabs } from '../TabNavigator';

export interface InnerPage {
  name: string;
  component: ComponentType;
}

const Pages = createTabs();

const frame = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary source="home-tab-error-boundary">
    <Suspense fallback={<ScreenLoading />}>{children}</Suspense>
  </ErrorBoundary>
);

/** The pages inside one home tab. It opens on the first unless another one is asked for. */
export function InnerPages({ pages, first }: { pages: readonly InnerPage[]; first?: string }) {
  const isKnown = pages.some(({ name }) => name === first);
  return (
    <Pages.Navigator initialRouteName={isKnown ? first : undefined} backBehavior="none" screenLayout={frame}>
      {pages.map(({ name, component }) => (
        <Pages.Screen key={name} name={name} component={component} />
      ))}
    </Pages.Navigator>
  );
}
