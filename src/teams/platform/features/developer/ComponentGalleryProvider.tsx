import { selectShowComponentGallery } from '@core/features/user/selectors';
import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

/** Members' builds have no gallery. The condition stands in full: the bundler leaves out what it rules out. */
const loadGallery = () =>
  process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT === 'production'
    ? import('./GalleryDisabled')
    : import('./ComponentGallery');

/** Puts the design system on show in place of the app while a developer asks for it. */
export function ComponentGalleryProvider({ children }: { children: ReactNode }) {
  const isAsked = useSelector(selectShowComponentGallery);
  const [Gallery, setGallery] = useState<ComponentType>();
  const isToLoad = isAsked && !Gallery;

  useEffect(() => {
    if (isToLoad) void loadGallery().then(({ default: loaded }) => setGallery(() => loaded));
  }, [isToLoad]);

  return isAsked && Gallery ? <Gallery /> : children;
}
