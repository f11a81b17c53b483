import { serviceOrigin } from '../http/service-origin';

/** Where the service plays the partners' own servers. */
export const partnerAddress = `${serviceOrigin}/-/partner`;
