/** Popups that are shown only so many times; the service counts them for each member. */
export const PopupConfigName = {
  methodPopup: 'methodPopup',
  methodPopupEmbedded: 'methodPopupEmbedded',
  feedbackPopup: 'feedbackPopup',
  creditScorePopup: 'creditScorePopup',
  depositPointsFeedbackPopup: 'depositPointsFeedbackPopup',
  confirmIncomePopup: 'confirmIncomePopup',
  studentLoansSplash: 'studentLoansSplash',
  creditBoostEnrollmentPopup: 'creditBoostEnrollmentPopup',
  conferencePopup: 'conferencePopup',
  firstNeighborhoodTransaction: 'firstNeighborhoodTransaction',
  firstCardLinked: 'firstCardLinked',
  cardActivationTakeover: 'cardActivationTakeover',
  redesignInterstitial: 'redesignInterstitial',
  livbleFeedbackPopup: 'livbleFeedbackPopup',
  livblePostPaymentFeedbackPopup: 'livblePostPaymentFeedbackPopup',
} as const;

export interface PopupCount {
  name: string;
  count: number;
}

export interface PopupCounts {
  popupConfigs?: PopupCount[];
}
