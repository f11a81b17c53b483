export const hotelStrings = {
  NON_REFUNDABLE_DESCRIPTION: 'If you cancel during this time, you won’t get a refund.',
} as const;

// TODO(stays): the screens that change a booking add their texts here.
export const hotelChangeStrings = {} as const;
