/**
 * Product-analytics codes of the wallet and card screens. The carousel's dots can't be pressed, cards need no enabling for
 * rewards, and "Learn more" is counted by the card application's own code, so those three are never sent.
 */
export const WalletTrackingEvents = {
  CLICK_DOTS: 'click-dots',
  CLICK_LEARN_MORE: 'click-learn-more',
  CLICK_ENABLE_REWARDS: 'click-enable-rewards',
  CLICK_MANAGE_CARD: 'click-manage-card',
  CLICK_SWITCH_EARNINGS: 'click-switch-earnings',
  CLICK_UNLINK_CARD: 'click-unlink-card',
  CLICK_VIEW_CARD_NUMBER: 'click-view-card-number',
  CLICK_VIEW_DRILL_IN: 'click-view-drill-in',
  CLICK_BENEFITS_LIST: 'click-benefits-list',
  SUCCESS_ENABLE_REWARDS: 'success-enable-rewards',
  CLICK_REMOVE_PREFETCHED_CARD: 'click-remove-prefetched-card',
  CLICK_LINK_HSA_FSA_PROVIDER: 'click-link-hsa-fsa-provider',
  VIEW_WALLET_CAROUSEL: 'view-wallet-carousel',
  CLICK_LINK_THIRD_PARTY_CARD: 'click-link-third-party-card',
  CARD_SCAN_SUCCESS: 'card-scan-success',
  CARD_SCAN_ERROR: 'card-scan-error',
  CARD_SCAN_STARTED: 'card-scan-started',
  CARD_SCAN_ABORTED: 'card-scan-aborted',
  MANUAL_CARD_LINK_ERROR: 'manual-card-link-error',
  ZELK_CASH_REDEMPTION_CLICKED: 'zelk-cash-redemption-clicked',
  ZELK_CASH_SWIPE_TO_REDEEM: 'zelk-cash-swipe-to-redeem',
  ZELK_CASH_SHEET_CTA_CLICKED: 'zelk-cash-sheet-cta-clicked',
  TRANSACTION_COVER_WITH_POINTS_CLICKED: 'transaction-cover-with-points-clicked',
  TRANSACTION_COVER_WITH_POINTS_SWIPE_TO_REDEEM: 'transaction-cover-with-points-swipe-to-redeem',
  PAYMENT_FLOW_STEP_VIEWED: 'payment-flow-step-viewed',
  AUTOPAY_FLOW_STEP_VIEWED: 'autopay-flow-step-viewed',
} as const;

/** What the session replay hears of cards that the networks know already. */
export const InstantLinkTrackingEvents = {
  EMBEDDED_INSTANT_LINK_VIEWED: 'embedded instant link viewed',
  EMBEDDED_INSTANT_LINK_DISMISSED: 'embedded instant link dismissed',
  LINK_CARD_CLICKED: 'link card clicked',
  INSTANT_LINK_SHEET_OPENED: 'opened instant link sheet',
  INSTANT_LINK_SKIPPED_CARD: 'skipped instant link card',
  TOGGLE_LINK_CARD: 'toggle link card',
  SEEN_MULTIPLIER_BANNER: 'seen multiplier banner',
} as const;
