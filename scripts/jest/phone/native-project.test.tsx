import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdirSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { Platform } from 'react-native';
import { ROOT } from '../source-files';

// The native project is generated from app.config.ts and the kits' plugins. What is missing there, no other test notices.

const system = Platform.OS as 'ios' | 'android';
const folder = join(ROOT, 'build', 'native', system);

const findSources = (from: string, name: RegExp) =>
  readdirSync(from, { recursive: true, encoding: 'utf8' })
    .filter((file) => name.test(file))
    .map((file) => readFileSync(join(from, file), 'utf8'));

/** All files of the generated project whose path ends like this. */
const read = (name: string) => findSources(join(folder, system), new RegExp(`${name.replace('.', '\\.')}$`)).join('\n');

beforeAll(() => {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (const file of ['app.config.ts', 'package.json']) copyFileSync(join(ROOT, file), join(folder, file));
  for (const name of ['assets', 'core', 'node_modules']) symlinkSync(join(ROOT, name), join(folder, name), 'dir');
  const prebuild = [join(ROOT, 'node_modules', 'expo', 'bin', 'cli'), 'prebuild', '--no-install', '--platform', system];
  const settings = {
    CI: '1',
    EXPO_OFFLINE: '1',
    BUILD_NUMBER: '7',
    EXPO_PUBLIC_ANDROID_MAPS_API_KEY: 'maps-key',
    EXPO_PUBLIC_WEB_DOMAIN: 'rent.example',
  };
  execFileSync(process.execPath, prebuild, { cwd: folder, env: { ...process.env, ...settings }, stdio: 'pipe' });
}, 5 * 60_000);

type Need = [kit: string, file: string, text: string | RegExp];

const permission = (name: string) => `<uses-permission android:name="android.permission.${name}"/>`;
const reason = (key: string) => new RegExp(`<key>NS${key}UsageDescription</key>\\s*<string>[^<]{20,}</string>`);

const NEEDS: Record<typeof system, Need[]> = {
  ios: [
    ['the camera', 'Info.plist', reason('Camera')],
    ['dictation', 'Info.plist', reason('Microphone')],
    ['photos', 'Info.plist', reason('PhotoLibrary')],
    ['saving a picture of a web page', 'Info.plist', reason('PhotoLibraryAdd')],
    ['contacts', 'Info.plist', reason('Contacts')],
    ['the calendar', 'Info.plist', reason('CalendarsFullAccess')],
    ['the position', 'Info.plist', reason('LocationWhenInUse')],
    ['reading cards', 'Info.plist', /<key>NFCReaderUsageDescription<\/key>\s*<string>[^<]{20,}<\/string>/],
    ['reading cards', '.entitlements', '<string>TAG</string>'],
    ['links of our scheme', 'Info.plist', '<string>zelkrewards</string>'],
    ['links of the website', '.entitlements', '<string>applinks:rent.example</string>'],
    ['passkeys', '.entitlements', '<string>webcredentials:rent.example</string>'],
    ['push notifications', '.entitlements', '<key>aps-environment</key>'],
    ['companion programs', 'Info.plist', /<key>AppGroupIdentifier<\/key>\s*<string>group\.com\.zelk\.mobile</],
    ['companion programs', '.entitlements', '<string>group.com.zelk.mobile</string>'],
    ['the clock’s color', 'Info.plist', /<key>UIViewControllerBasedStatusBarAppearance<\/key>\s*<true\/>/],
    ['the store', 'Info.plist', /<key>CFBundleVersion<\/key>\s*<string>7</],
  ],
  android: [
    ['the camera', 'AndroidManifest.xml', permission('CAMERA')],
    ['dictation', 'AndroidManifest.xml', permission('RECORD_AUDIO')],
    ['contacts', 'AndroidManifest.xml', permission('READ_CONTACTS')],
    ['the calendar', 'AndroidManifest.xml', permission('WRITE_CALENDAR')],
    ['the position', 'AndroidManifest.xml', permission('ACCESS_FINE_LOCATION')],
    ['reading cards', 'AndroidManifest.xml', permission('NFC')],
    ['links of our scheme', 'AndroidManifest.xml', '<data android:scheme="zelkrewards"/>'],
    ['links of the website', 'AndroidManifest.xml', '<data android:scheme="https" android:host="rent.example"/>'],
    ['links of no other website', 'AndroidManifest.xml', /^(?!.*zelkrewards\.example)/s],
    ['the next phone to get nothing', 'AndroidManifest.xml', 'dataExtractionRules="@xml/no_data_extraction_rules"'],
    [
      'changed settings to close no screen',
      'AndroidManifest.xml',
      /configChanges="[^"]*\|fontScale\|locale\|layoutDir/,
    ],
    ['English texts', 'AndroidManifest.xml', 'android:supportsRtl="false"'],
    [
      'a restored app to follow no old link',
      'MainActivity.kt',
      /LAUNCHED_FROM_HISTORY\) != 0\n.*!= null \|\| isFromRecents\) intent = .*\n.*\n\s+super\.onCreate\(null\)/,
    ],
    ['a link that starts a restored app', 'MainActivity.kt', /override fun onNewIntent[^}]+\n\s+setIntent\(intent\)/],
    ['maps', 'AndroidManifest.xml', 'android:name="com.google.android.geo.API_KEY" android:value="maps-key"'],
    ['passkeys', 'proguard-rules.pro', '\n-keep class androidx.credentials.playservices.** { *; }'],
    ['the store', 'build.gradle', 'versionCode 7'],
  ],
};

test.each(NEEDS[system])('has what %s needs in %s', (_, file, text) => expect(read(file)).toMatch(text));

const namesIn = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, name]) => name).sort();

/** Nothing compiles these modules here, and a wrong name ends the app only when it asks for one. */
test('the build links each native module that our kits ask for, with the functions and events that they use', () => {
  const autolinking = join(ROOT, 'node_modules', 'expo-modules-autolinking', 'bin', 'expo-modules-autolinking.js');
  const resolve = [autolinking, 'resolve', '--json', '--platform', system === 'ios' ? 'apple' : 'android'];
  const linked = execFileSync(process.execPath, resolve, { cwd: ROOT, encoding: 'utf8' });
  const sources = findSources(join(ROOT, 'platform', 'native-modules', system), /\.(swift|kt)$/);
  const offered = sources.map((source) => {
    const [, folder = ''] = /^package (.+)$/m.exec(source) ?? [];
    const [, type] = /class (\w+) ?: Module/.exec(source) ?? [];
    expect(linked).toContain(`"${folder && `${folder}.`}${type}"`);
    return [/Name\("(\w+)"\)/.exec(source)?.[1], namesIn(source, /\b(?:Function|AsyncFunction|Events)\("(\w+)"\)/g)];
  });
  const otherSystem = system === 'ios' ? 'android' : 'ios';
  const kits = findSources(join(ROOT, 'platform'), new RegExp(`(?<!\\.(web|test|${otherSystem}))\\.tsx?$`)).join('\n');
  const wanted = [...kits.matchAll(/requireNative(?:Module|View)(?:<(\w+)>)?\('(\w+)'\)/g)].map(([, type, name]) => {
    const [, members = ''] = new RegExp(`interface ${type}[^{]* {\n([^}]+)\n}`).exec(kits) ?? [];
    return [name, namesIn(members, /^ {2}(\w+)\??[(:]/gm)];
  });
  expect(Object.fromEntries(wanted)).toEqual(Object.fromEntries(offered));
  expect(offered).not.toEqual([]);
});
