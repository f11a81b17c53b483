/**
 * Strengths and distances of the shadow layers. Shadows are the last thing to notice on a screen:
 * cards get the small ones, what floats gets the medium and large ones.
 */
type Layer = readonly [y: number, blur: number, spread: number, strength: number];

const step = (soft: Layer, hard: Layer, lift: Layer, disperse: Layer, ambient: Layer) => ({
  softXSoft: '0px',
  softYSoft: `${soft[0]}px`,
  softBlurSoft: `${soft[1]}px`,
  softSpreadSoft: `${soft[2]}px`,
  softStrengthSoft: soft[3],
  hardXHard: '0px',
  hardYHard: `${hard[0]}px`,
  hardBlurHard: `${hard[1]}px`,
  hardSpreadHard: `${hard[2]}px`,
  hardStrengthHard: hard[3],
  flatXFlat: '0px',
  flatYFlat: '0px',
  flatBlurFlat: '0px',
  flatSpreadFlat: '0.5px',
  flatStrengthFlat: soft[3] / 2,
  liftXLift: '0px',
  liftYLift: `${lift[0]}px`,
  liftBlurLift: `${lift[1]}px`,
  liftSpreadLift: `${lift[2]}px`,
  liftStrengthLift: lift[3],
  disperseXDisperse: '0px',
  disperseYDisperse: `${disperse[0]}px`,
  disperseBlurDisperse: `${disperse[1]}px`,
  disperseSpreadDisperse: `${disperse[2]}px`,
  disperseStrengthDisperse: disperse[3],
  ambientXAmbient: '0px',
  ambientYAmbient: `${ambient[0]}px`,
  ambientBlurAmbient: `${ambient[1]}px`,
  ambientSpreadAmbient: `${ambient[2]}px`,
  ambientStrengthAmbient: ambient[3],
  insetInnerXInner: '0px',
  insetInnerYInner: `${hard[0]}px`,
  insetInnerBlurInner: `${hard[1]}px`,
  insetInnerSpreadInner: '0px',
  insetInnerStrengthInsetInner: hard[3],
  insetDropXDrop: '0px',
  insetDropYDrop: `${hard[0]}px`,
  insetDropBlurDrop: '0px',
  insetDropSpreadDrop: '0px',
  insetDropStrengthInsetDrop: `rgba(255, 255, 255, ${soft[3]})`,
});

const nothing: Layer = [0, 0, 0, 0];

export const shadowSizes = {
  none: step(nothing, nothing, nothing, nothing, nothing),
  xSmallBottom: step([1, 3, 0, 0.03], [1, 1, 0, 0.03], [1, 2, 0, 0.03], [2, 6, 0, 0.02], [0, 4, 0, 0.04]),
  smallBottom: step([1, 6, 0, 0.04], [1, 2, 0, 0.03], [1, 3, 0, 0.04], [4, 12, 0, 0.03], [0, 8, 0, 0.06]),
  mediumBottom: step([4, 16, 0, 0.05], [1, 2, 0, 0.03], [2, 4, 0, 0.04], [8, 24, 0, 0.04], [0, 16, 0, 0.08]),
  largeBottom: step([10, 32, 0, 0.13], [2, 6, 0, 0.05], [3, 8, 0, 0.06], [20, 48, 0, 0.08], [0, 32, 0, 0.14]),
} as const;

export const shadowAliases = {
  elevation0: 'none',
  elevation1: 'xSmallBottom',
  elevation2: 'smallBottom',
  elevation3: 'mediumBottom',
  elevation4: 'largeBottom',
} as const;

export type ShadowSize = keyof typeof shadowSizes | keyof typeof shadowAliases;
export type ShadowKind = 'soft' | 'hard' | 'combo' | 'elevation' | 'inset' | 'ambient';
