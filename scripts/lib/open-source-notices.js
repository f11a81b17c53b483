const { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');

const ROOT = path.join(__dirname, '..', '..');

/** These packages only build the app, and bring along hundreds of others. */
const BUILD_TOOLS =
  /^(?:babel-|metro|jest|typescript$|react-devtools|expo-modules-autolinking$|@types\/|@babel\/|@sentry\/(?:bundler|cli|expo)|@expo\/(?:cli|config|devcert|env|fingerprint|image-utils|json-file|local-build|log-box|metro|osascript|package-manager|plist|prebuild|router-server|schema|spawn|xcpretty)|@react-native\/(?:babel|codegen|community-cli|debugger|dev-middleware|gradle|metro))/;

const LICENSE_FILE = /^(?:licen[cs]e|copying|notice)/i;

/** The folder from which a package in `from` loads another one. */
function findPackage(name, from) {
  const folder = path.join(from, 'node_modules', name);
  if (existsSync(path.join(folder, 'package.json'))) return folder;
  return from === ROOT ? undefined : findPackage(name, path.dirname(from));
}

const readManifest = (folder) => JSON.parse(readFileSync(path.join(folder, 'package.json'), 'utf8'));

/** The app's packages, with those that they load in turn. */
function findPackages(from = ROOT, found = new Map()) {
  for (const name of Object.keys(readManifest(from).dependencies ?? {})) {
    const folder = BUILD_TOOLS.test(name) ? undefined : findPackage(name, from);
    if (!folder || found.has(folder)) continue;
    found.set(folder, readManifest(folder));
    findPackages(folder, found);
  }
  return found;
}

/** Texts come with lines of 80 characters, which a phone would break a second time. Short lines stand for themselves. */
const joinLines = (text) => text.replace(/(?<=[^\n]{50})\r?\n(?=[^\s*\d-])(?!Copyright)/g, ' ');

const readTexts = (folder) =>
  readdirSync(folder, { withFileTypes: true })
    .filter((entry) => entry.isFile() && LICENSE_FILE.test(entry.name))
    .map(({ name }) => readFileSync(path.join(folder, name), 'utf8').trim())
    .join('\n\n');

/** Some packages name their license without enclosing its text. */
function describeLicense({ license, author }) {
  const name = typeof author === 'string' ? author : author?.name;
  const holder = name ? `Copyright (c) ${name.replace(/\s*[<(].*$/, '')}\n\n` : '';
  if (license !== 'MIT') return `${holder}${license}: https://spdx.org/licenses/${license}.html`;
  const example = readTexts(path.join(ROOT, 'node_modules', 'react'));
  return `MIT License\n\n${holder}${example.slice(example.indexOf('Permission is hereby granted'))}`;
}

/** The license texts of everything that ships with the app, each with the packages that it belongs to. */
function collectNotices() {
  const packagesByText = new Map();
  for (const [folder, manifest] of findPackages()) {
    const text = joinLines(readTexts(folder) || describeLicense(manifest));
    packagesByText.set(text, (packagesByText.get(text) ?? new Set()).add(manifest.name));
  }
  return [...packagesByText]
    .map(([text, packages]) => ({ packages: [...packages].sort(), text }))
    .sort((a, b) => a.packages[0].localeCompare(b.packages[0]));
}

/** Writes them as the module that takes the place of `open-source-notices.ts` in a build. */
function writeNotices(file) {
  mkdirSync(path.dirname(file), { recursive: true });
  writeFileSync(file, `export const OPEN_SOURCE_NOTICES = ${JSON.stringify(collectNotices())};\n`);
  return file;
}

module.exports = { collectNotices, writeNotices };
