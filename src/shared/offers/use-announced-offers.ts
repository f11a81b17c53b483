import { usePlxFootnoteScreenKey } from '@core/features/placements/footnotes';
import { setPlxFootnotes } from '@core/features/placements/state';
import type { PlxOffer } from '@core/features/placements/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect, useId } from 'react';

/** By screen key, then by section, in the order in which the sections mounted. */
const shownOffers = new Map<string, Map<string, readonly PlxOffer[]>>();

/** Adds the offers' disclaimers to the screen's footnotes, which are numbered across all of its placements. */
export function useAnnouncedOffers(offers: readonly PlxOffer[] | undefined) {
  const dispatch = useAppDispatch();
  const screen = usePlxFootnoteScreenKey() ?? '';
  const section = useId();

  useEffect(() => {
    const sections = shownOffers.get(screen) ?? new Map<string, readonly PlxOffer[]>();
    shownOffers.set(screen, sections.set(section, offers ?? []));
    dispatch(setPlxFootnotes({ screen, offers: [...sections.values()].flat() }));
  }, [dispatch, screen, section, offers]);

  // Apart from the effect above, so that new offers keep the section's place in the order.
  useEffect(
    () => () => {
      const sections = shownOffers.get(screen);
      sections?.delete(section);
      dispatch(setPlxFootnotes({ screen, offers: [...(sections?.values() ?? [])].flat() }));
    },
    [dispatch, screen, section],
  );
}
