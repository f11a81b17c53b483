import { useNavigation, useRoute } from '@react-navigation/native';
import { type ComponentType, type ReactNode, Suspense, useEffect, useRef } from 'react';
import { ErrorBoundary } from '../../error-boundaries/ErrorBoundary';
import { createTabs } from '../TabNavigator';
import { HomePageLoading } from './TabLoading';

export interface InnerPage {
  name: string;
  component: ComponentType;
}

const Pages = createTabs();

const frame = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary source="home-tab-error-boundary">
    <Suspense fallback={<HomePageLoading />}>{children}</Suspense>
  </ErrorBoundary>
);

/** A link may ask for a page while the tab is open on another one; each link brings parameters of its own. */
function useFollowWish(wish: string | undefined) {
  const navigation = useNavigation<{ navigate(route: string, params: object): void }>();
  const { name, params } = useRoute();
  const followed = useRef(params);
  useEffect(() => {
    if (followed.current === params) return;
    followed.current = params;
    if (wish) navigation.navigate(name, { screen: wish });
  }, [wish, name, params, navigation]);
}

/** The pages inside one home tab. It opens on the first unless another one is asked for. */
export function InnerPages({ pages, first }: { pages: readonly InnerPage[]; first?: string }) {
  const wish = pages.some(({ name }) => name === first) ? first : undefined;
  useFollowWish(wish);
  return (
    <Pages.Navigator initialRouteName={wish} backBehavior="none" screenLayout={frame}>
      {pages.map(({ name, component }) => (
        <Pages.Screen key={name} name={name} component={component} />
      ))}
    </Pages.Navigator>
  );
}
