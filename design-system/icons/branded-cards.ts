import { cardFace, cardRim } from './brand-paths';
import type { Layer } from './Drawing';

const RIM = '#9FA1A2';

/** Cards that keep their own colors, whatever the theme: the face and the mark on it. */
const brandedCards: Record<string, { face: string; mark: string }> = {
  'bank-card-branded': { face: '#FFFFFF', mark: '#686A6C' },
  'visa-card-branded': { face: '#22338F', mark: '#FFFFFF' },
  'mastercard-branded': { face: '#2A2F3A', mark: '#FF9A4D' },
  'american-express-card-branded': { face: '#0A6CB3', mark: '#FFFFFF' },
  'discover-card-branded': { face: '#FFFFFF', mark: '#B8480E' },
};

/** A drawing in the wanted color; nothing while it is still on the way. */
export function layersOf(name: string, path: string | undefined, color: string): Layer[] {
  if (!path) return [];
  const card = brandedCards[name];
  if (!card) return [{ path, color }];
  return [
    { path: cardRim, color: RIM },
    { path: cardFace, color: card.face },
    { path, color: card.mark },
  ];
}
