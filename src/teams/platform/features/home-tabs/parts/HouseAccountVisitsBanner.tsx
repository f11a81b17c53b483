import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Suspense } from 'react';

/** It needs the gesture and animation libraries, which a member without a visit never loads. */
const SwipeableVisits = lazyPart(() => import('./SwipeableVisits'));

export interface HouseAccountVisit {
  id: string;
  placeName: string;
  /** What there is to do. */
  note: string;
}

export interface VisitsProps {
  /** The latest first. */
  visits: HouseAccountVisit[];
  onOpen: (id: string) => void;
  onDismiss: () => void;
}

/** Tells of the member's open restaurant visits until it is swiped away or closed. */
export const HouseAccountVisitsBanner = (props: VisitsProps) =>
  props.visits.length > 0 && (
    <Suspense>
      <SwipeableVisits {...props} />
    </Suspense>
  );
