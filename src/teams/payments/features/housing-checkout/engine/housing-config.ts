/** What a flow's steps do before the payment; an option that is missing leaves its step out. */
export interface HousingFlow {
  /** The flow pays through the member's virtual account. "check" never opens one. */
  vAccount?: { mode: 'create' | 'check' };
  /** The program's card has no fixed limit, and the member says that they know. */
  noPresetLimit?: { showAcknowledgment: true };
  /** The bank account is looked at first; "v2-only" when it pays off the program's card. */
  plaid?: { required: true | 'v2-only'; onTimeout: 'proceed' | 'checkCreditLimit' };
}

export const HOUSING_CONFIG = {
  'inn-rent': { plaid: { required: 'v2-only', onTimeout: 'proceed' } },
  'inn-mortgage': {},
  'oon-mortgage': {
    vAccount: { mode: 'create' },
    noPresetLimit: { showAcknowledgment: true },
    plaid: { required: true, onTimeout: 'proceed' },
  },
  'oon-venmo': {
    vAccount: { mode: 'create' },
    noPresetLimit: { showAcknowledgment: true },
    plaid: { required: true, onTimeout: 'checkCreditLimit' },
  },
  'oon-ai': { vAccount: { mode: 'create' }, noPresetLimit: { showAcknowledgment: true } },
  'oon-check': { vAccount: { mode: 'check' }, plaid: { required: true, onTimeout: 'proceed' } },
  'oon-vaccount': { vAccount: { mode: 'create' } },
} as const satisfies Record<string, HousingFlow>;

export type HousingCheckoutType = keyof typeof HOUSING_CONFIG;

export const flowOf = (checkoutType: HousingCheckoutType): HousingFlow => HOUSING_CONFIG[checkoutType];
