// The placement service knows a screen by these ids. A page of a home tab goes by its `TabIds` or `TabNames` value,
// and a category page by the id in `compiledConfigs`.

export const REWARDS_TABS_SCREEN_ID = 'RewardsTabs';
export const STATUS_BENEFITS_SCREEN_ID = 'StatusBenefits';
export const CARD_ACTIVATION_OFFERS_SCREEN_ID = 'CardActivationOffers';
export const SEARCH_RESULTS_SCREEN_ID = 'SearchResults';
/** Its placements are drawn with a `merchantIdFilter`. */
export const MERCHANT_OFFERS_SCREEN_ID = 'MerchantOffers';

export const ZELK_CARD_OFFER_SCREEN_ID = 'VKqQaVaQT1-j7aCwo-sMsQ';
export const ZELK_CARD_OFFER_PLACEMENT_ID = 'abb9c7c8-1011-4cc4-84f9-ec456981942e';
