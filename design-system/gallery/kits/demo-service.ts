const origin = process.env.EXPO_PUBLIC_SERVICE_ORIGIN || globalThis.location?.origin || 'http://localhost:8081';

/** An address on the local service, which these pages need running. */
export const serviceUrl = (path: string) => `${origin}/-${path}`;

export const demoUrl = (name: string) => serviceUrl(`/partner/kit-demos/${name}`);
