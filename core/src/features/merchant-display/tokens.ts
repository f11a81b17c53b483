/**
 * Turns the category of a search result into the token that the registries use as a key. The list
 * decides whether a category has a group token; a single merchant's token is not checked against
 * it and may be unknown.
 */
const VALID_TOKENS = [
  'DINING.MERCHANT_ENTITY',
  'TRAVEL.MERCHANT_ENTITY.hotel',
  'TRAVEL.MERCHANT_ENTITY.dvra',
  'TRAVEL.MERCHANT_ENTITY.transfer_partner',
  'FITNESS.MERCHANT_ENTITY',
  'FITNESS.MERCHANT_GROUP',
  'TRANSPORTATION.MERCHANT_ENTITY',
  'TRANSPORTATION.MERCHANT_GROUP',
  'PHARMACY.MERCHANT_ENTITY',
  'PHARMACY.MERCHANT_GROUP',
  'SHOPPING.MERCHANT_ENTITY',
  'SHOPPING.MERCHANT_GROUP',
  'HOME.MERCHANT_ENTITY',
  'RIDESHARE.MERCHANT_GROUP',
  'TRAVEL.MERCHANT_GROUP',
];

export const isValidCategoryToken = (token: string) => VALID_TOKENS.includes(token);

export interface MerchantSearchResult {
  category: string;
  resultData: { merchant_group?: unknown };
}

/** A category without a group token of its own treats a group like a single merchant. */
export function tokenizeMerchantCategory({ category, resultData }: MerchantSearchResult): string {
  const name = category.toUpperCase();
  const groupToken = `${name}.MERCHANT_GROUP`;
  // RIDESHARE has no single-merchant token in the list, so it takes the group token whatever the
  // result says.
  if (name === 'RIDESHARE' || (resultData.merchant_group && isValidCategoryToken(groupToken))) return groupToken;
  // TRAVEL has no token without a suffix, so a single "travel" result becomes
  // "TRAVEL.MERCHANT_ENTITY.hotel".
  return name === 'TRAVEL' ? 'TRAVEL.MERCHANT_ENTITY.hotel' : `${name}.MERCHANT_ENTITY`;
}
