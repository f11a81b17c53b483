/*
 * Keeps the gallery's place in the browser's address, so that links, reloads and the back button
 * work. State starts from the URL, and each change goes to both.
 */
import { useEffect, useState } from 'react';
import type { GalleryAddress } from './address';

const switches = ['mode', 'palette', 'text'] as const;

function read(): GalleryAddress {
  const query = new URLSearchParams(location.search);
  // '/gallery/charts' splits into '', 'gallery' and 'charts', so index 2 is the page. Plain
  // '/gallery' gives undefined, the list.
  const address: GalleryAddress = { family: location.pathname.split('/')[2] || undefined };
  for (const name of switches) address[name] = query.get(name) ?? undefined;
  return address;
}

function write({ family, ...rest }: GalleryAddress) {
  const query = new URLSearchParams();
  for (const name of switches) if (rest[name]) query.set(name, rest[name]);
  history.pushState(null, '', `/gallery${family ? `/${family}` : ''}${query.size ? `?${query}` : ''}`);
}

export function useAddress(): [GalleryAddress, (change: GalleryAddress) => void] {
  const [address, setAddress] = useState(read);
  useEffect(() => {
    const follow = () => setAddress(read());
    addEventListener('popstate', follow);
    return () => removeEventListener('popstate', follow);
  }, []);
  const go = (change: GalleryAddress) => {
    const next = { ...address, ...change };
    // pushState fires no popstate event, so the state is set by hand as well.
    write(next);
    setAddress(next);
  };
  return [address, go];
}
