/*
 * Pins the pure rules of the application: the stage it opens at, the art in its toolbar and the
 * key its rates are listed under. The first two are run against one small product list in which
 * SAPREL has a single design and TOLVO has two. That difference decides several of the expected
 * results.
 */
import type { CardApplication } from '@core/features/zelk-card/application-types';
import type { CardProductList } from '@core/features/zelk-card/types';
import { cardArtOf, stageOf } from './rules';
import { multiplierKeyOf } from './use-card-multipliers';

const matte = { cardDesign: 'STANDARD_PACKAGING', cardImageUrl: 'matte' } as const;
const products: CardProductList = {
  products: [
    { cardProduct: 'SAPREL', designs: [matte] },
    { cardProduct: 'TOLVO', designs: [matte, { cardDesign: 'MIRROR', cardImageUrl: 'mirror' }] },
  ],
};
const application = (fields: Partial<CardApplication>): CardApplication => ({
  id: '1',
  cardProduct: 'TOLVO',
  ...fields,
});

// The first row has no status and two designs to choose from, so it opens at the design choice.
// The two cardlessStatus rows show that a hold outranks both APPROVED and DRAFT, and the last that
// an unknown status falls to PENDING.
test.each<[Partial<CardApplication>, string]>([
  [{}, 'DESIGN_SELECTION'],
  [{ status: 'DRAFT', cardProduct: 'SAPREL' }, 'FINANCIAL_INFO'],
  [{ status: 'APPROVED', cardlessStatus: 'CREDIT_FROZEN_OR_LOCKED_FILE' }, 'CREDIT_FROZEN'],
  [{ status: 'DRAFT', cardlessStatus: 'IDENTITY_VERIFICATION_REVIEW' }, 'IDENTITY_VERIFICATION'],
  [{ status: 'APPROVED' }, 'RESERVED'],
  [{ status: 'APPROVED_PENDING_ACCEPTANCE' }, 'APPROVED'],
  [{ status: 'APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE' }, 'COUNTEROFFER'],
  [{ status: 'DECLINED' }, 'DECLINED'],
  [{ status: 'SOMETHING_NEW' }, 'PENDING'],
])('an application with %j starts at %s', (fields, stage) => {
  expect(stageOf(application(fields), products)).toBe(stage);
});

test('the toolbar shows the chosen design, else the application’s own art', () => {
  const mirror = { applicationData: { cardDesign: 'MIRROR' }, cardArtUrl: 'own' } as const;
  expect(cardArtOf(application(mirror), products)).toBe('mirror');
  // SAPREL lists no MIRROR design, so the application's own art is left.
  expect(cardArtOf(application({ ...mirror, cardProduct: 'SAPREL' }), products)).toBe('own');
});

test.each([
  [{ cardProduct: 'THIRD_PARTY_CARD' }, 'THIRD_PARTY_CARD_CREDIT'],
  [{ cardProduct: 'THIRD_PARTY_CARD', thirdPartyCardType: 'DEBIT_CARD' }, 'THIRD_PARTY_CARD'],
  [{ cardProduct: 'ALASKA_VISA_SIGNATURE' }, 'ALASKA_VISA_SIGNATURE_V2'],
])('the rates of %j are listed under %s', (card, key) => expect(multiplierKeyOf(card)).toBe(key));
