const GONE_BY = 0.9;
const STARTS_AT = 0.7;
const DROP = 120;

const share = (value: number, start: number, end: number) => {
  'worklet';
  return Math.min(Math.max((value - start) / (end - start), 0), 1);
};

/** The bar makes way for a sheet that leaves the screen, whose top edge stands at `position`. */
export function pillLook(position: number, screenHeight: number) {
  'worklet';
  return {
    opacity: 1 - share(position, STARTS_AT * screenHeight, GONE_BY * screenHeight),
    offset: DROP * share(position, STARTS_AT * screenHeight, screenHeight),
  };
}
