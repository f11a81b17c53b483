import { useState } from 'react';

/** What the gallery shows: a page, and the switches that a picture or a test can also set in the address. */
export interface GalleryAddress {
  family?: string;
  mode?: string;
  palette?: string;
  text?: string;
}

/** On phones the place is kept in the screen itself. */
export function useAddress(): [GalleryAddress, (change: GalleryAddress) => void] {
  const [address, setAddress] = useState<GalleryAddress>({});
  return [address, (change) => setAddress((before) => ({ ...before, ...change }))];
}
