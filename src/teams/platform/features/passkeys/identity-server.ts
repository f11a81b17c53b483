import { getApiHosts } from '@core/services/config/hosts';

export const KEYCLOAK_CLIENT_ID = 'identity-svc';
export const KEYCLOAK_REALM_PATH = '/realms/ZELK/protocol/openid-connect';

/** Read at every call, so that a switch of hosts counts from the next request. */
export const getKeycloakBaseUrl = () => getApiHosts().websiteUrl;
export const getKeycloakAuthUrl = () => `${getKeycloakBaseUrl()}${KEYCLOAK_REALM_PATH}/auth`;
export const getRedirectUri = () => `${getApiHosts().apiHost}/public/user/authentication/code-exchange`;

/** The name under which devices keep the program's passkeys. */
export const getRelyingPartyId = () => new URL(getKeycloakBaseUrl()).hostname;
