import type { NavigationEvent, NetworkEvent } from '@core/services/performance/types';

export interface Activity {
  /** Requests that left, by slice of the time shown. */
  requests: number[];
  /** Where in that time a tab was pressed, from 0 to 1. */
  presses: number[];
  seconds: number;
}

/** The recorded time in equal slices; nothing when there was no time. */
export function sliceActivity(
  navigation: NavigationEvent[],
  network: NetworkEvent[],
  slices: number,
): Activity | undefined {
  const started = network.filter(({ status }) => status === 'started').map(({ timestamp }) => timestamp);
  const pressed = navigation.filter(({ event }) => event === 'tab_press').map(({ timestamp }) => timestamp);
  const moments = [...started, ...pressed].sort((one, other) => one - other);
  const first = moments[0] ?? 0;
  const length = (moments.at(-1) ?? 0) - first;
  if (length <= 0) return undefined;
  const requests = Array.from({ length: slices }, () => 0);
  for (const moment of started) {
    const slice = Math.min(slices - 1, Math.floor(((moment - first) / length) * slices));
    requests[slice] = (requests[slice] ?? 0) + 1;
  }
  return { requests, presses: pressed.map((moment) => (moment - first) / length), seconds: Math.round(length / 1000) };
}
