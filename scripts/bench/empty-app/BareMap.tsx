import { map, tileLayer } from 'leaflet';
import { useEffect, useRef } from 'react';
import { MAP_CSS } from '../../../platform/map/browser-styles';

/** The part of town that Nearby shows first, at its zoom. */
const CENTER: [number, number] = [40.6943, -73.9903];
const ZOOM = 15.6;

/** What a map costs with the library and the tiles of ours and nothing on it. */
export default function BareMap() {
  const canvas = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!canvas.current) return;
    const bare = map(canvas.current, { zoomSnap: 0 }).setView(CENTER, ZOOM);
    tileLayer('/-/static/tiles/light/{z}/{x}/{y}.svg').addTo(bare);
    return () => {
      bare.remove();
    };
  }, []);
  return (
    <>
      <style>{MAP_CSS}</style>
      <div ref={canvas} style={{ position: 'relative', height: '100%' }} />
    </>
  );
}
