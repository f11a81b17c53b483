/** @jest-environment node */
import { collectNotices } from './open-source-notices';

test('every shipped package comes with its license text, and build tools stay out', () => {
  const notices = collectNotices();
  const textOf = (name: string) => notices.find(({ packages }) => packages.includes(name))?.text;
  expect(textOf('@expo-google-fonts/hanken-grotesk')).toContain('SIL OPEN FONT LICENSE');
  expect(textOf('react')).toMatch(/Copyright \(c\) .+\n[\s\S]*Permission is hereby granted/);
  // It encloses no text of its own.
  expect(textOf('react-native-mmkv')).toMatch(/Copyright \(c\) .+\n[\s\S]*Permission is hereby granted/);
  expect(textOf('metro')).toBeUndefined();
  // Comparing the filtered list itself, not its length, makes a failure print the notices that
  // have no text.
  expect(notices.filter(({ text }) => !text)).toEqual([]);
});
