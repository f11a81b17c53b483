interface Ride {
  origin?: { address?: string } | null;
  destination?: object | null;
  fares: { isError: boolean; data: { fareEstimates: readonly object[] } };
  /** The chosen car. When its price can't be read again, the last one still holds. */
  fareEstimate?: object | null;
  /** Where a card pays. */
  cardProblem?: string;
}

/** Why no car can be called yet. */
export function findRideProblem({ origin, destination, fares, fareEstimate, cardProblem }: Ride): string | undefined {
  if (!origin) return 'Choose where we pick you up';
  // A restaurant is a pickup that nobody types.
  if (!origin.address) return 'A valid pickup address is required';
  if (!destination) return 'Choose where you’re going';
  if (fareEstimate) return cardProblem;
  if (fares.data.fareEstimates.length > 0) return 'Choose a car';
  return fares.isError ? 'We couldn’t find a car. Please try again.' : 'There’s no car for this ride yet';
}
