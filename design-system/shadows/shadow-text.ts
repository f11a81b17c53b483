import { type ColorToken, getColorTokens } from '../theme/color-tokens';
import type { ColorOptions } from '../theme/options';
import { type ShadowKind, type ShadowSize, shadowAliases, shadowSizes } from '../tokens/shadows';

/** One layer as the theme keeps it. */
export interface ShadowLayer {
  offset: [x: number, y: number];
  radius: number;
  startColor: string;
  /** Height above the page, for platforms that draw shadows by elevation. */
  distance: number;
}

type LayerName = 'soft' | 'hard' | 'flat' | 'lift' | 'disperse' | 'ambient' | 'insetInner' | 'insetDrop';

const layersOfKind: Record<string, LayerName[]> = {
  soft: ['soft'],
  hard: ['hard'],
  combo: ['soft', 'hard'],
  elevation: ['flat', 'lift', 'soft', 'disperse'],
  inset: ['insetInner', 'insetDrop'],
};

const insetLayers = new Set<LayerName>(['flat', 'insetInner']);

/** The pieces of a field's name: softXSoft, insetInnerXInner. */
const fieldEnds: Record<LayerName, [part: string, strength: string]> = {
  soft: ['Soft', 'StrengthSoft'],
  hard: ['Hard', 'StrengthHard'],
  flat: ['Flat', 'StrengthFlat'],
  lift: ['Lift', 'StrengthLift'],
  disperse: ['Disperse', 'StrengthDisperse'],
  ambient: ['Ambient', 'StrengthAmbient'],
  insetInner: ['Inner', 'StrengthInsetInner'],
  insetDrop: ['Drop', 'StrengthInsetDrop'],
};

function alphaOf(strength: number | string): number {
  if (typeof strength === 'number') return strength;
  const leading = Number.parseFloat(strength);
  if (!Number.isNaN(leading)) return leading;
  const numbers = strength.split(/[^\d.]+/).map(Number.parseFloat);
  return numbers.filter((number) => !Number.isNaN(number)).at(-1) ?? 0.5;
}

export function hexToRGBA(hex: string, alpha: number | string): string {
  const digits = hex.replace('#', '');
  const pair = (start: number) => Number.parseInt(digits.slice(start, start + 2), 16);
  const own = digits.length === 8 ? Math.round((pair(6) / 255) * 100) / 100 : undefined;
  return `rgba(${[pair(0), pair(2), pair(4), own ?? alphaOf(alpha)].join(', ')})`;
}

export function getShadow(options?: ColorOptions) {
  function createShadowString(kind: ShadowKind | (string & {}), size: ShadowSize | (string & {}), token?: ColorToken) {
    const color = getColorTokens(options)[token ?? 'visual/accent/shadow'];
    const name = size in shadowAliases ? shadowAliases[size as keyof typeof shadowAliases] : size;
    const table: Record<string, string | number> =
      name in shadowSizes ? shadowSizes[name as keyof typeof shadowSizes] : shadowSizes.largeBottom;
    const layers = layersOfKind[kind] ?? ['ambient'];
    return layers
      .map((layer) => {
        const [end, strengthEnd] = fieldEnds[layer];
        const distances = ['X', 'Y', 'Blur', 'Spread'].map((part) => table[`${layer}${part}${end}`]).join(' ');
        const strength = table[`${layer}${strengthEnd}`] ?? 0;
        const layerColor = layer === 'insetDrop' ? strength : hexToRGBA(color, strength);
        return `${distances} ${layerColor}${insetLayers.has(layer) ? ' inset' : ''}`;
      })
      .join(', ');
  }

  return {
    createShadowString,
    small: (token?: ColorToken) => createShadowString('combo', 'smallBottom', token),
    medium: (token?: ColorToken) => createShadowString('combo', 'mediumBottom', token),
    large: (token?: ColorToken) => createShadowString('combo', 'largeBottom', token),
  };
}

export function splitShadowLayers(text: string): string[] {
  const layers: string[] = [];
  let depth = 0;
  let start = 0;
  for (let at = 0; at < text.length; at++) {
    const character = text[at];
    if (character === '(') depth++;
    if (character === ')') depth--;
    if (character !== ',' || depth !== 0) continue;
    layers.push(text.slice(start, at).trim());
    start = at + 1;
  }
  const last = text.slice(start).trim();
  return last ? [...layers, last] : layers;
}

const colorAtEnd = /(rgba?\([^)]*\)|#[0-9a-f]{3,8})\s*$/i;

export function parseShadowString(text: string): ShadowLayer[] {
  const layers: ShadowLayer[] = [];
  for (const layer of splitShadowLayers(text)) {
    if (/\binset\b/i.test(layer)) continue;
    const color = colorAtEnd.exec(layer);
    if (!color?.[1]) {
      console.warn('Could not parse color from shadow:', layer);
      continue;
    }
    const [x, y, blur] = layer.slice(0, color.index).replaceAll('px', '').split(/\s+/).filter(Boolean).map(Number);
    if (x === undefined || y === undefined || blur === undefined) continue;
    layers.push({ offset: [x, y], radius: blur, startColor: color[1], distance: y });
  }
  return layers;
}
