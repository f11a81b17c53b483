/*
 * Serves small line icons as SVG from one GET route on the static host, without sign-in. The
 * requested file name picks a path string from a table, and a template wraps that path in a 24 by
 * 24 drawing. A name with no entry is refused with 404.
 */
import { answer, refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';

const SHAPES: Record<string, string> = {
  bag: 'M5 8h14l-1 13H6zM9 8a3 3 0 0 1 6 0',
  bank: 'M3 9l9-6 9 6zM5 12v6M12 12v6M19 12v6M3 21h18',
  bolt: 'M13 2L5 14h6l-1 8 9-13h-6z',
  book: 'M4 5h7a1 1 0 0 1 1 1v14M20 5h-7a1 1 0 0 0-1 1M4 5v14h8M20 5v14h-8',
  calendar: 'M4 6h16v15H4zM4 11h16M8 3v5M16 3v5',
  car: 'M3 13l2-6h14l2 6v5H3zM6 18v2M18 18v2M3 13h18',
  card: 'M3 6h18v12H3zM3 10h18',
  fork: 'M7 3v18M4 3v5a3 3 0 0 0 6 0V3M17 21V3c-3 2-3 8 0 10',
  house: 'M3 11l9-8 9 8v10H3zM10 21v-6h4v6',
  key: 'M12 12l8-8M17 7l2 2M11 15a4 4 0 1 1-2-4z',
  link: 'M10 14a4 4 0 0 0 6 0l3-3a4 4 0 0 0-6-6l-1 1M14 10a4 4 0 0 0-6 0l-3 3a4 4 0 0 0 6 6l1-1',
  map: 'M3 6l6-3 6 3 6-3v15l-6 3-6-3-6 3zM9 3v15M15 6v15',
  plane: 'M12 2v20M12 9l9 6M12 9l-9 6M9 21h6',
  star: 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2L12 17.3l-5.6 2.9 1.1-6.2L3 9.6l6.2-.9z',
};

/**
 * `currentColor` takes its value from the `color` attribute on the same element, so changing that
 * one attribute recolours the lines.
 */
const drawing = (shape: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24" fill="none" color="#1B1B1F" stroke="currentColor" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"><path d="${shape}"/></svg>`;

export const homeContentRoutes: Route[] = [
  {
    host: 'static',
    method: 'GET',
    path: '/content/icons/:file',
    auth: false,
    handle: ({ params }) => {
      // A final `.svg` is cut off before the lookup, so `star.svg` and `star` both find `star`,
      // while `star.png` finds nothing and is refused.
      const shape = SHAPES[params.file?.replace(/\.svg$/, '') ?? ''];
      if (!shape) throw refuse({ status: 404, code: 'NO_SUCH_ICON' });
      return answer({ status: 200, body: drawing(shape), headers: { 'content-type': 'image/svg+xml' } });
    },
  },
];
