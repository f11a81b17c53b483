import type { AxiosInstance, CreateAxiosDefaults } from 'axios';

/** An HTTP client that may set `Cookie` and `User-Agent` and reads `Set-Cookie`, whatever the platform allows. */
export type CreateHttpClient = (defaults?: CreateAxiosDefaults) => AxiosInstance;
