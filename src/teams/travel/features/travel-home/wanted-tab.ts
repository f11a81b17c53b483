import { createContext, use, useState } from 'react';

/** The parameters of the travel home. A link that names the same tab again brings a new record. */
export const TravelHomeParams = createContext<{ tab?: string } | undefined>(undefined);

/** The tab that the member chose, until a link asks for another one. */
export function useWantedTab<Id extends string>(tabs: readonly { id: Id }[], fallback: Id) {
  const params = use(TravelHomeParams);
  const linked = tabs.find(({ id }) => id === params?.tab)?.id;
  const [followed, setFollowed] = useState(params);
  const [tab, setTab] = useState(linked ?? fallback);
  if (followed !== params) {
    setFollowed(params);
    if (linked) setTab(linked);
  }
  return [tab, setTab] as const;
}
