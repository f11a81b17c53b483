import { useState } from 'react';
import { useSelector } from 'react-redux';
import { idTokenInfoSelector } from './member-claims';

/**
 * How many members have left since this was mounted. A guest who signs in hasn't left. As a `key`, it starts over what stays
 * open when its member signs out: the next one must not find a ride, or a form that was filled in.
 */
export function useDepartures(): number {
  const memberId = useSelector(idTokenInfoSelector).zelkMemberId;
  const [last, setLast] = useState({ memberId, departures: 0 });
  if (last.memberId !== memberId) setLast({ memberId, departures: last.departures + (last.memberId ? 1 : 0) });
  return last.departures;
}
