import { originOf } from './origins';

export interface UpdateRule {
  id: string;
  releaseNotes: string;
  updateLocations: { screenName: string; isMandatory: boolean }[];
  targetAttributes: { enableZelkEmployeeOnly?: boolean; audienceIds?: string[]; inNetwork?: boolean };
}

/** Says on which screens and to which members an over-the-air update is offered. */
export interface UpdateMetadata {
  /** For the people who publish updates. */
  note?: string;
  forceMandatory: boolean;
  rules?: UpdateRule[];
}

const metadata: UpdateMetadata = {
  forceMandatory: false,
  rules: [
    {
      id: 'travel-home-sample',
      releaseNotes: 'Sample rule — replace with your actual update rules before pushing',
      updateLocations: [{ screenName: 'TravelHome', isMandatory: true }],
      targetAttributes: {},
    },
  ],
};

export const appConfiguration = {
  name: 'ZelkMobile',
  displayName: 'ZelkMobile',
  slug: 'zelk-mobile',
  /** The API host as long as none is stored. */
  baseApiUrl: originOf('api'),
  /** An update is applied only by an app of the same runtime version. */
  runtimeVersion: '4.143.0',
  updates: {
    enabled: true,
    url: process.env.EXPO_PUBLIC_UPDATES_URL,
    projectId: process.env.EXPO_PUBLIC_UPDATES_PROJECT_ID,
    checkAutomatically: 'ON_ERROR_RECOVERY',
    enableBsdiffPatchSupport: true,
    requestHeaders: { 'expo-channel-name': 'production' },
  },
  metadata,
} as const;
