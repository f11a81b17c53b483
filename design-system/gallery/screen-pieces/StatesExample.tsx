/*
 * Shows the same query-driven list in four starting states: loading, failed, empty and loaded.
 * Each specimen seeds its own local state, and QueryView chooses what to draw from it. Retrying or
 * pressing the empty state's button runs one shared handler that swaps in the sample trips, so no
 * network is involved.
 */
import { useState } from 'react';
import { type QueryResult, QueryView } from '../../screen/QueryView';
import { ItemRow, Rows } from '../../screen/rows';
import { EmptyState } from '../../screen/states';
import { Specimen } from '../frame/Specimen';

const TRIPS = ['Lisbon', 'Kyoto'];

function Trips(initial: Omit<QueryResult<string[]>, 'refetch'>) {
  // The props count on first mount; later changes to them don't reset a specimen.
  const [state, setState] = useState(initial);
  const load = () => setState({ currentData: TRIPS, isError: false });
  // `refetch` comes after the spread so that it is always `load`.
  return (
    <QueryView
      query={{ error: undefined, ...state, refetch: load }}
      errorTitle="We couldn’t load your trips"
      errorText="Your bookings are safe."
      empty={
        <EmptyState
          icon="ticket-regular"
          title="No trips yet"
          text="Your bookings will show up here."
          action={{ label: 'Find a hotel', onPress: load }}
        />
      }
    >
      {(trips) => (
        <Rows>
          {trips.map((city) => (
            <ItemRow key={city} icon="ticket-regular" title={city} note="3 nights" />
          ))}
        </Rows>
      )}
    </QueryView>
  );
}

export default function StatesExample() {
  return (
    <>
      <Specimen title="QueryView: loading">
        <Trips isError={false} />
      </Specimen>
      <Specimen title="Error">
        <Trips isError />
      </Specimen>
      <Specimen title="Empty">
        <Trips isError={false} currentData={[]} />
      </Specimen>
      <Specimen title="Loaded">
        <Trips isError={false} currentData={TRIPS} />
      </Specimen>
    </>
  );
}
