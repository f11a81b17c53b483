import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

export const ComponentName = {
  EligibleTransactionsList: 'eligible-transactions-list',
  ManageHealthAccountsSheet: 'manage-health-accounts-sheet',
  ConfirmPlanHsaFsaCardRow: 'confirm-plan-hsa-fsa-card-row',
  HipaaOptOutModal: 'hipaa-opt-out-modal',
  AutomaticHealthcareSavingsScreen: 'automatic-healthcare-savings-screen',
} as const;

export const ClickEventName = {
  ReimburseButtonPressed: 'button-pressed/reimburse',
  UnlinkButtonPressed: 'button-pressed/unlink',
  AutoReimburseTogglePressed: 'toggle-pressed/auto-reimburse',
} as const;

export const SuccessEventName = {
  AccountUnlinked: 'success/account-unlinked',
  CardUnlinked: 'success/card-unlinked',
} as const;

export const ErrorEventName = {
  FailedToUnlinkAccount: 'error/failed-to-unlink-account',
  FailedToUnlinkCard: 'error/failed-to-unlink-card',
} as const;

const events = createFeatureEvents();

/** Logs what members do with pharmacy features. Never pass what was bought, or an amount. */
export const pharmacyLog = (component: string) => events.for(FsEventFeatureName.PHARMACY, component);
