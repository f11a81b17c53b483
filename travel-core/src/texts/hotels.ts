export const hotelStrings = {
  NON_REFUNDABLE_DESCRIPTION: 'If you cancel during this time, you won’t get a refund.',
  TAXES_DISCLAIMER:
    'This charge includes estimated amounts the travel service provider (i.e. hotel, car rental company) pays for their taxes, and/or taxes that we pay, to taxing authorities on your booking (including but not limited to sales, occupancy, and value added tax).',
  /** A link to the terms follows. */
  FEES_DISCLAIMER:
    'This amount includes any amounts charged to us for resort fees, cleaning fees, and other fees and/or a fee we, the hotel supplier and/or the site you booked on, retain as part of the compensation for our and/or their services, which varies based on factors such as location, the amount, and how you booked. For more details, please see the',
} as const;

export const hotelChangeStrings = {
  CHANGE_STAY: 'Change your stay',
  CHOOSE_ROOM: 'Choose your new room',
  PRICE_NOTE: 'Prices show the difference from your booking.',
  CHANGED: 'Your stay has been changed.',
  CHANGE_PENDING: 'We’re waiting for the hotel to confirm your change.',
  LOAD_ERROR: 'Something went wrong. Please try again later.',
} as const;
