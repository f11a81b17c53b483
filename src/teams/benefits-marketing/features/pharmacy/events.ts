/** Names that the pharmacy features log with `pharmacyLog`. */
export const ComponentName = {
  HsaFsaReimbursementSection: 'HsaFsaReimbursementSection',
  HipaaConsentSheet: 'HipaaConsentSheet',
  MyPharmacySection: 'MyPharmacySection',
} as const;

/**
 * The part before the slash tells what was pressed, `button-pressed` or `component-pressed`, and
 * the part after it which one. The values are what gets logged, so renaming a key is harmless to
 * the logs while changing a value is not.
 */
export const ClickEventName = {
  LinkAccountButtonPressed: 'button-pressed/link-account',
  ManageAccountButtonPressed: 'button-pressed/manage-account',

  EnableRewardsPressed: 'button-pressed/enable-rewards',
  HipaaAuthorizationLinkPressed: 'component-pressed/hipaa-authorization-link',
  AgreePressed: 'button-pressed/agree',
  GoBackPressed: 'button-pressed/go-back',

  MapPressed: 'component-pressed/map',
  RxTogglePressed: 'component-pressed/rx-toggle',
  TransferPrescriptionPressed: 'component-pressed/transfer-prescription',
  ShopPressed: 'component-pressed/shop',
} as const;

/**
 * The counterpart of `FailedToEnableRewards`: the two prefixes, `success/` and `error/`, tell the
 * outcomes of enabling rewards apart.
 */
export const SuccessEventName = { RewardsEnabled: 'success/rewards-enabled' } as const;
export const ErrorEventName = { FailedToEnableRewards: 'error/failed-to-enable-rewards' } as const;

/** What a purchase's buttons log: "post" once the purchase has a claim. */
export const PharmacyTrackingEvents = {
  POST_REORDER_CTA: 'post-reorder-cta',
  PHARMACY_REORDER_CTA: 'pharmacy-reorder-cta',
  PHARMACY_TRANSACTION_CTA: 'pharmacy-transaction-cta',
  POST_TRANSACTION_CTA: 'post-transaction-cta',
} as const;
