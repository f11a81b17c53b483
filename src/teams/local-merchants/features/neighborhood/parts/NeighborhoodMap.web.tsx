import { useId } from 'react';
import { DOWNWARDS, FAINT_GREY, FRAME, GROUND, PARK, RIVER, STREETS, WHOLE } from './neighborhood-picture';

/** The browser draws the picture by itself; the tab needs no drawing library for it. */
export function NeighborhoodMap({ background }: { background: string }) {
  const id = useId();
  return (
    <svg style={{ position: 'absolute', inset: 0 }} {...FRAME} aria-hidden="true">
      <defs>
        <filter id={`${id}-faint`}>
          <feColorMatrix type="matrix" values={FAINT_GREY.join(' ')} />
        </filter>
        <linearGradient id={`${id}-fade`} {...DOWNWARDS}>
          <stop offset="0" stopColor={background} stopOpacity="0" />
          <stop offset="1" stopColor={background} stopOpacity="0.9" />
        </linearGradient>
      </defs>
      <g filter={`url(#${id}-faint)`}>
        <rect {...WHOLE} fill={GROUND} />
        <path {...RIVER} />
        <rect {...PARK} />
        <path {...STREETS} />
      </g>
      <rect {...WHOLE} fill={`url(#${id}-fade)`} />
    </svg>
  );
}
