export const CreditBoostTrackingEvents = {
  VIEW_FULL_SCORE_RANGE: 'view-full-score-range',
  VIEW_LANDING_PAGE: 'view-credit-boost-landing-page',
  BROWSE_HOMES: 'browse-homes',
  EXPAND_CREDIT_RECOMMENDATION_ITEM: 'expand-credit-recommendation-item',
} as const;
