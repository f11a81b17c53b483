import { useState } from 'react';

/**
 * What the member picks on a booking step. It starts with what the class's cart holds, and follows the cart when the
 * same step was taken once more from the checkout.
 */
export function useCartChoice<Choice>(held: Choice) {
  const [choice, setChoice] = useState(held);
  const [followed, setFollowed] = useState(held);
  if (followed !== held) {
    setFollowed(held);
    setChoice(held);
  }
  return [choice, setChoice] as const;
}
