/*
 * Checks that activationPath can't be led to another path by a card id.
 */
import { activationPath } from './requests';

test('a card id stays one segment of the activation path', () => {
  expect(activationPath('../x?y#z')).toBe('/zelk-card/cards/..%2Fx%3Fy%23z/activate');
  // Encoding would leave these three as they are, so they have to be refused.
  for (const cardId of ['', '.', '..']) expect(() => activationPath(cardId)).toThrow('path segment');
});
