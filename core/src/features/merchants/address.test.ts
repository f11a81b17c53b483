/*
 * Checks the street form and the full form of one address per row, with fields overridden by
 * padded text, null, undefined, a number or the text of a missing value.
 */
import { formatMerchantAddress } from './address';

const ADDRESS = { street1: ' 12 Main St ', street2: 'Suite 4', city: 'Brooklyn', state: 'NY', zip: '11201' };

test.each([
  [{}, '12 Main St, Suite 4', '12 Main St, Suite 4, Brooklyn, NY 11201'],
  [{ street1: ' NULL ' }, '', 'Brooklyn, NY 11201'],
  [{ street2: 'undefined', zip: 11201 }, '12 Main St', '12 Main St, Brooklyn, NY'],
  [{ street1: null, city: '', state: undefined, zip: null }, '', ''],
])('an address with %j', (change, street, full) => {
  const address = { ...ADDRESS, ...change };
  expect([formatMerchantAddress(address), formatMerchantAddress(address, 'full')]).toEqual([street, full]);
});
