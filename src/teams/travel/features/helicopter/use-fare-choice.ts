import type { SheetHandle } from '@kit/sheets/core/types';
import { showToast } from '@kit/toasts/show-toast';
import { computeBladeFarePointsEquivalent } from '@travel/blade/fares';
import type { BladeFareClass, BladeFlight, BladeSearchResult } from '@travel/blade/types';
import { bladeStrings } from '@travel/texts/ground-transport';
import { useRef, useState } from 'react';

/** The fares that a flight offers. A booking that is being changed keeps its fare class. */
export function getOfferedFares(results: BladeSearchResult[], flightId: string, fareClassId?: string) {
  const fares = results.find(({ product }) => product.id === flightId)?.fareClasses ?? [];
  return fareClassId ? fares.filter(({ id }) => id === fareClassId) : fares;
}

/** A flight at the seat price of the fare class that a booking keeps, in place of the cheapest one. */
export function priceInFareClass(result: BladeSearchResult, seats: number, fareClassId?: string): BladeFlight {
  const { product, fareClasses } = result;
  const fare = fareClasses?.find(({ id }) => id === fareClassId);
  if (!fare) return product;
  const points = computeBladeFarePointsEquivalent(fare, product.pointsPerSeat, seats);
  return {
    ...product,
    pricePerSeat: product.pricePerSeat + (fare.priceIncrementPerSeat ?? 0),
    pointsPerSeat: points === undefined ? undefined : points / seats,
  };
}

/** The flight that was picked from a list, and the sheet with its fares. */
export function useFareChoice(results: BladeSearchResult[], fareClassId?: string) {
  const sheet = useRef<SheetHandle>(null);
  const [selection, setSelection] = useState<{ flight: BladeFlight; fares: BladeFareClass[] }>();
  return {
    sheet,
    selection,
    close: () => sheet.current?.close(),
    pick(flight: BladeFlight) {
      const fares = getOfferedFares(results, flight.id, fareClassId);
      if (fares.length === 0) {
        showToast({ type: 'negative', animationType: 'TOP', title: bladeStrings.NO_FARE_CLASSES_AVAILABLE });
        return;
      }
      setSelection({ flight, fares });
      sheet.current?.expand();
    },
  };
}
