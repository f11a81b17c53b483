export interface ParticleConfig {
  /** Milliseconds after the start of the burst. */
  delay: number;
  /** In radians: 0 is to the right, and it grows clockwise. */
  angle: number;
  distance: number;
  /** The diameter. */
  size: number;
  color: string;
}

export const BURST_DURATION = 700;

/** Where a particle is and how it looks when the burst has come this far (0 to 1). A late one is cut short. */
export function getParticleFrame({ delay, angle, distance }: ParticleConfig, burst: number) {
  'worklet';
  const t = Math.min(Math.max((burst * BURST_DURATION - delay) / BURST_DURATION, 0), 1);
  return {
    x: Math.cos(angle) * distance * t,
    y: Math.sin(angle) * distance * t,
    opacity: Math.max(t < 0.3 ? t / 0.3 : 1 - (t - 0.3) / 0.7, 0),
    scale: Math.max(t < 0.2 ? (t / 0.2) * 1.2 : 1.2 - (t - 0.2) * 0.8, 0),
  };
}
