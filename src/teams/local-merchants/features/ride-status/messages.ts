export interface StatusMessage {
  title: string;
  subtitle: string;
}

export const bookingPendingMessage = { title: 'Getting your booking status', subtitle: 'Please wait a moment...' };
export const bookingPendingError = { title: 'Error getting booking status', subtitle: 'Retrying in a moment...' };
export const bookingFailedMessage = {
  title: 'Booking Failed',
  subtitle: 'Please try again later or contact support',
};
export const bookingCanceledMessage = {
  title: 'Booking Canceled',
  subtitle: 'Please try again later or contact support',
};
export const noRideIdMessage = { title: 'Could not retrieve ride details', subtitle: 'Please contact support' };
export const rideUnavailableError = { title: 'Ride Unavailable', subtitle: 'Please contact support' };
export const rideStatusMessage = { title: 'Getting your ride status', subtitle: 'Please wait a moment...' };
export const rideStatusError = { title: 'Error getting your ride status', subtitle: 'Retrying in a moment...' };
