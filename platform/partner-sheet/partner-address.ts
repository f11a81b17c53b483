const origin = process.env.EXPO_PUBLIC_SERVICE_ORIGIN || globalThis.location?.origin || 'http://localhost:8081';

/** Where the service plays the partners' own servers. */
export const partnerAddress = `${origin}/-/partner`;
