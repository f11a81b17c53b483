import { createHash } from 'node:crypto';
import type { IssuedCard } from './state.ts';

const digitsOf = (seed: string, count: number) =>
  [...createHash('sha256').update(seed).digest().subarray(0, count)].map((byte) => byte % 10).join('');

const passesLuhn = (number: string) =>
  [...number].reverse().reduce((sum, digit, index) => {
    const value = Number(digit) * (index % 2 ? 2 : 1);
    return sum + (value > 9 ? value - 9 : value);
  }, 0) %
    10 ===
  0;

export const securityCodeOf = (cardId: string) => digitsOf(`code ${cardId}`, 3);

/** Made up from the card's id on each request, so that the world never holds it. */
export function cardNumberOf({ cardId, cardNumberLast4 }: IssuedCard): string {
  const candidates = Array.from({ length: 10 }, (_, digit) => `555555${digitsOf(cardId, 5)}${digit}${cardNumberLast4}`);
  return candidates.find(passesLuhn) ?? '';
}
