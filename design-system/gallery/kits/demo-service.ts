import { serviceOrigin } from '@platform/http/service-origin';

/** An address on the local service, which these pages need running. */
export const serviceUrl = (path: string) => `${serviceOrigin}/-${path}`;

export const demoUrl = (name: string) => serviceUrl(`/partner/kit-demos/${name}`);
