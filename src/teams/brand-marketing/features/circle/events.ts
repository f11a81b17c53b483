/** Codes of the members' circle. They are stored with the events, so they never change. */
export const AmbrelTrackingEvents = {
  AMBREL_TAGS_ERROR: 'ambrel_tags_error',
  POST_VIEWED: 'ambrel_content_post_viewed',
  FEED_VIEWED: 'ambrel_feed_viewed',
  VIDEO_VIEWED: 'ambrel_video_viewed',
  VIDEO_COMPLETED: 'ambrel_video_completed',
  OFFER_CLICKED: 'ambrel_offer_clicked',
} as const;

/** Codes of the brand surveys. */
export const BrandMarketingTrackingEvents = {
  SURVEY_COMPLETED: 'survey-completed',
  BRAND_SURVEY_STARTED: 'brand-survey-started',
  BRAND_SURVEY_CLOSED: 'brand-survey-closed',
  BRAND_SURVEY_ERROR: 'brand-survey-error',
  BRAND_SURVEY_QUESTION_ANSWERED: 'brand-survey-question-answered',
  EXPERIENCE_SUBSCRIBED: 'experience-subscribed',
} as const;
