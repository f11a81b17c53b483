import { ProgressRing, type ProgressRingProps } from '@kit/charts/Ring';

/** 1.4π radians. */
const SWEEP_DEGREES = 252;

/** The ring of the home widgets, open at the bottom. */
export default function CircularProgress(props: ProgressRingProps) {
  return <ProgressRing {...props} sweep={SWEEP_DEGREES} />;
}
