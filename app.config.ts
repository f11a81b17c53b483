import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  type ConfigPlugin,
  withAndroidManifest,
  withMainActivity,
} from 'expo/config-plugins';
import { require as load } from 'tsx/cjs/api';

type AppConfiguration = typeof import('./core/src/services/config/app-configuration');
type AppConstants = typeof import('./core/src/services/config/app-constants');
type LinkSettings = typeof import('./core/src/services/navigation/link-settings');
type Origins = typeof import('./core/src/services/config/origins');

/** Three plug-ins write this one permission, and `false` in any of them would remove it. */
const microphonePermission = 'Zelk uses the microphone when you dictate a message.';

// Whatever reads this file follows no imports of TypeScript by itself.
const { appConfiguration }: AppConfiguration = load('./core/src/services/config/app-configuration', __filename);
const { APP_GROUP_ID }: AppConstants = load('./core/src/services/config/app-constants', __filename);
const { SHORT_LINK_HOST, WEB_DOMAINS }: LinkSettings = load('./core/src/services/navigation/link-settings', __filename);
const { originOf }: Origins = load('./core/src/services/config/origins', __filename);

/** Stores refuse an upload whose number isn't higher than that of the one before. */
const buildNumber = process.env.BUILD_NUMBER ?? '1';

/** Passkeys find the system's provider by its name only, so shrinking would take it for unused. */
const keepPasskeyProvider = [
  '-if class androidx.credentials.CredentialManager',
  '-keep class androidx.credentials.playservices.** { *; }',
].join('\n');

const { name, slug, runtimeVersion, updates, metadata } = appConfiguration;

const webHosts = WEB_DOMAINS.flatMap((domain) => [domain, `www.${domain}`]);
/** Of an address that a build may name; the service of a developer's own machine is none of the phone's business. */
function hostOf(origin: string): string[] {
  const { protocol, hostname } = new URL(origin);
  return protocol === 'https:' && !webHosts.includes(hostname) ? [hostname] : [];
}
const shortLinkHosts = hostOf(SHORT_LINK_HOST);
/** Passkeys belong to the web site's host. */
const passkeyHosts = [...webHosts, ...hostOf(originOf('web'))];
const background = { light: '#FAF9F6', dark: '#0D0F13' };
const brandInk = '#15181F';

const withManifest: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    // Android 12 and newer may copy an app's data to the member's next phone whatever `allowBackup` says.
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.$['android:dataExtractionRules'] = '@xml/no_data_extraction_rules';
    // All texts are English, so the app isn't mirrored on a phone whose language is read from the right.
    application.$['android:supportsRtl'] = 'false';
    // The app draws its texts anew by itself and has one language. Else a member who changes the phone's text size or
    // language would lose the screen they are on.
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    activity.$['android:configChanges'] += '|fontScale|locale|layoutDirection';
    return project;
  });

/** Lets a restored app open the link that the member has just followed, and no older one. */
const ACTIVITY_ADDITIONS = [
  {
    tag: 'restored-start',
    anchor: /super\.onCreate\(null\)/,
    offset: 0,
    newSrc: `    // Android ended the app in the background, or its member left it by Back and comes from the list of recent apps. It
    // names what had opened the app then, which was followed.
    val isFromRecents = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecents) intent = android.content.Intent()`,
  },
  {
    tag: 'new-link',
    anchor: /class MainActivity/,
    offset: 1,
    newSrc: `  override fun onNewIntent(intent: android.content.Intent) {
    super.onNewIntent(intent)
    // A link may be what starts a restored app. It comes before the scripts can hear of it, and they ask for it here.
    setIntent(intent)
  }`,
  },
];

const withActivity: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    for (const addition of ACTIVITY_ADDITIONS) {
      const { contents: src } = project.modResults;
      project.modResults.contents = CodeGenerator.mergeContents({ src, comment: '//', ...addition }).contents;
    }
    return project;
  });

const plugins: ExpoConfig['plugins'] = [
  [
    'expo-splash-screen',
    {
      image: './assets/splash.png',
      imageWidth: 160,
      backgroundColor: background.light,
      dark: { image: './assets/splash-dark.png', backgroundColor: background.dark },
    },
  ],
  // Android shows only a picture's outline beside a notification; of the app's icon that is a square.
  ['expo-notifications', { icon: './assets/notification.png', color: brandInk }],
  [
    'expo-location',
    {
      locationWhenInUsePermission: 'Zelk shows restaurants, shops and offers near you.',
      locationAlwaysAndWhenInUsePermission: false,
      locationAlwaysPermission: false,
      locationFullAccuracyPermission: false,
      motionUsagePermission: false,
    },
  ],
  [
    'expo-camera',
    {
      cameraPermission: 'Zelk uses the camera to scan cards and to take photos you choose to send.',
      microphonePermission,
    },
  ],
  ['expo-image-picker', { photosPermission: 'Choose photos to send with your request.', microphonePermission }],
  ['expo-audio', { microphonePermission, enableBackgroundPlayback: false }],
  ['expo-contacts', { contactsPermission: 'Zelk uses your contacts to help you find your landlord on Venmo.' }],
  ['expo-calendar', { calendarPermission: 'Zelk adds your bookings to your calendar.', remindersPermission: false }],
  // Android's map needs a key; without one, iOS uses the system's own.
  [
    'react-native-maps',
    {
      androidGoogleMapsApiKey: process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY,
      iosGoogleMapsApiKey: process.env.EXPO_PUBLIC_IOS_MAPS_API_KEY,
    },
  ],
  ['expo-secure-store', { faceIDPermission: false, configureAndroidBackup: false }],
  // The store takes no app any more that names the older format, and cards are read without it.
  [
    'react-native-nfc-manager',
    { nfcPermission: 'Hold your card to the phone to read its number.', includeNdefEntitlement: false },
  ],
  ['expo-build-properties', { android: { extraProguardRules: keepPasskeyProvider } }],
];

// Uploads the source maps by which crash reports name our lines. The native build fails if it can't sign in for that.
if (process.env.SENTRY_AUTH_TOKEN) {
  const { SENTRY_ORG: organization, SENTRY_PROJECT: project } = process.env;
  plugins.push(['@sentry/react-native/expo', { organization, project }]);
}

/**
 * Expo's experimental transformer, which the types don't know yet. It takes the browser build's files from Babel, except
 * those that babel.config.js names; the build fails if it stops doing so. After an upgrade of Expo, run the journeys, and
 * see whether those exceptions and `PRIVATE_MEMBERS` in metro.config.js are still needed.
 */
const nativeTransformer = { noxcturnalTransformWorker: true };

const config: ExpoConfig = {
  name,
  slug,
  scheme: 'zelkrewards',
  version: runtimeVersion,
  runtimeVersion,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  platforms: ['ios', 'android', 'web'],
  icon: './assets/icon.png',
  updates: {
    enabled: updates.enabled && Boolean(updates.url),
    url: updates.url,
    checkAutomatically: updates.checkAutomatically,
    enableBsdiffPatchSupport: updates.enableBsdiffPatchSupport,
    requestHeaders: updates.requestHeaders,
  },
  // Each published update carries this configuration, and with it whom the update is for.
  extra: { metadata },
  ios: {
    bundleIdentifier: 'com.zelk.mobile',
    buildNumber,
    supportsTablet: false,
    associatedDomains: [
      ...[...webHosts, ...shortLinkHosts].map((host) => `applinks:${host}`),
      ...passkeyHosts.map((host) => `webcredentials:${host}`),
    ],
    entitlements: { 'com.apple.security.application-groups': [APP_GROUP_ID] },
    infoPlist: {
      AppGroupIdentifier: APP_GROUP_ID,
      // Without it the system ends the app when a member saves a picture from the menu of a web page.
      NSPhotoLibraryAddUsageDescription: 'Zelk saves pictures to your photos when you ask for it.',
    },
  },
  android: {
    package: 'com.zelk.mobile',
    versionCode: Number(buildNumber),
    // What companion programs read of the session stays on the phone.
    allowBackup: false,
    // For the overlays of development, whose builds have it all the same.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_CONTACTS'],
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: brandInk },
    intentFilters: [
      webHosts.map((host) => ({ scheme: 'https', host })),
      // Paths count for all hosts of a filter, so these have one of their own.
      ...shortLinkHosts.map((host) => [{ scheme: 'https', host, pathPrefix: '/l/' }]),
    ].map((data) => ({ action: 'VIEW', autoVerify: true, data, category: ['BROWSABLE', 'DEFAULT'] })),
  },
  web: { name: 'Zelk', bundler: 'metro', output: 'single' },
  plugins,
  experiments: { reactCompiler: true, ...nativeTransformer, chunking: { mode: 'granular' } },
};

export default withActivity(withManifest(config));
