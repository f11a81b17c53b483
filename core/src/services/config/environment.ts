/** Which build this is; unlike the API host it can't be switched in the app. */
const deployment = process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT;
const environment = process.env.EXPO_PUBLIC_ENVIRONMENT;

export const IS_LOWER_ENVIRONMENT = deployment !== 'production';

/** Entries that exist in test builds only. */
export const lowerEnvironment = <T>(list: T[]): T[] => (IS_LOWER_ENVIRONMENT ? list : []);

export function getZelkEnv(): 'dev' | 'prod' | 'staging' {
  const name = environment || deployment;
  if (name === 'dev' || name === 'development') return 'dev';
  if (name === 'prod' || name === 'production') return 'prod';
  return 'staging';
}

export function getEnvironmentName() {
  if (!IS_LOWER_ENVIRONMENT) return 'production';
  if (process.env.EXPO_PUBLIC_IS_STAGING === 'true') return 'staging';
  if (process.env.EXPO_PUBLIC_IS_DEVELOPMENT === 'true') return 'development';
  return 'unknown';
}

const previewSuffixes = [process.env.EXPO_PUBLIC_PREVIEW_DOMAIN, process.env.EXPO_PUBLIC_PREVIEW_DOMAIN_ALTERNATIVE];

export const getIsPreviewBranchRedirect = (host: string) =>
  IS_LOWER_ENVIRONMENT && previewSuffixes.some((suffix) => Boolean(suffix) && host.endsWith(suffix as string));
