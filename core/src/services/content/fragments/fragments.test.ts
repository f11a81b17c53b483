import { readdirSync } from 'node:fs';
import { parse } from 'graphql';

const texts = readdirSync(__dirname)
  .filter((file) => !file.includes('.test.'))
  .flatMap((file) => Object.entries(require(`./${file}`) as Record<string, unknown>))
  .filter((entry): entry is [string, string] => typeof entry[1] === 'string');

test.each(texts)('%s can stand in a selection', (_, text) => {
  const isWhole = text.trim().startsWith('fragment');
  expect(() => parse(isWhole ? text : `{ field { ${text} } }`)).not.toThrow();
  // A constant that was undefined when its text was put together would be selected by that name.
  expect(text).not.toMatch(/undefined|NaN|\[object/);
});

test("the info modal asks for a header image of the window's width", () => {
  jest.isolateModules(() => {
    Object.defineProperty(document.documentElement, 'clientWidth', { value: 390 });
    const { INFO_MODAL_FIELDS } = require('./info-modal');
    expect(INFO_MODAL_FIELDS).toMatch(/url\(imgixParams: \{ ?fm: png, w: 748, h: 392\.536\d+, fit: max ?\}\)/);
  });
});
