import { TextDecoder, TextEncoder } from 'node:util';
import { decodeFirstUriRecord, extractActivationCode } from './read-tag';

Object.assign(globalThis, { TextDecoder });

const bytes = (text: string) => [...new TextEncoder().encode(text)];
const uri = (prefix: number, rest: string) => ({ tnf: 1, type: [0x55], payload: [prefix, ...bytes(rest)] });
const text = { tnf: 1, type: 'T', payload: bytes('hello') };

test.each([
  [[uri(4, 'zelk.example/tap?token=abc')], 'https://zelk.example/tap?token=abc'],
  [[uri(0, '?token=é')], '?token=é'],
  [[text, uri(4, 'zelk.example/tap?token=abc')], null],
  [[{ ...uri(4, 'x'), tnf: 2 }], null],
  [[], null],
])('the address of a tag', (ndefMessage, address) => {
  expect(decodeFirstUriRecord({ ndefMessage })).toBe(address);
});

test.each([
  ['https://zelk.example/tap?token=a%20b+c&token=second', 'a b c'],
  ['?token=abc', 'abc'],
  ['https://zelk.example/tap?token=', ''],
  ['https://zelk.example/tap', null],
  ['https://[', null],
  [null, null],
])('the code in %s', (address, code) => {
  expect(extractActivationCode(address)).toBe(code);
});
