/** Analytics codes of chauffeur bookings. Those of the search are in the travel events. */
export const ChauffeurEvents = {
  BOOK_ERROR: 'blacklane-book-error',
  CANCEL_ERROR: 'blacklane-cancel-error',
  CONFIRMATION: 'blacklane-confirmation',
} as const;
