import { WebView } from '../web-view';
import { type IssuerPageProps, PAGE_ENDED } from './types';

/** The issuer's own page, on which the member proves that the card is theirs. */
export const IssuerPage = ({ acsUrl, encodedCReq, onEnd }: IssuerPageProps) => (
  <WebView
    source={{ uri: acsUrl, form: { creq: encodedCReq } }}
    accessibilityLabel="Your card’s issuer"
    // Issuers hand over between their own hosts and recognize the device by cookie.
    sharesCookies
    // The last of these hosts says that the check is over. How it went, only the service tells.
    trustedOrigins="any"
    onMessage={(message) => message === PAGE_ENDED && onEnd()}
    // The service then reports the challenge as not passed, and the member can start over.
    onError={onEnd}
  />
);
