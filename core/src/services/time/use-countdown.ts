import { useEffect, useRef, useState } from 'react';
import { type DateInput, toInstant } from './date-time';
import type { CountdownParts } from './event-countdown';
import { calculateTimeLeft, NO_TIME_LEFT } from './time-left';

interface Countdown {
  targetDateTime?: DateInput | null;
  /** Called once each time that a running countdown reaches zero. */
  onCountdownEnd?: () => void;
  /** Freezes the countdown where it stands. */
  stopCountdown?: boolean;
}

const hasAny = ({ days, hours, minutes, seconds }: CountdownParts) => days + hours + minutes + seconds > 0;

function partsLeft(target: number): CountdownParts {
  const { days, hours, minutes, seconds } = calculateTimeLeft({ target });
  return { days, hours, minutes, seconds };
}

/** Counts down on the device's clock, every second. */
export function useCountdownWithTargetTime({ targetDateTime, onCountdownEnd, stopCountdown = false }: Countdown): {
  timeLeft: CountdownParts;
  isCountdownActive: boolean;
} {
  // By its instant: a date that is made anew at each drawing is still the same target.
  const target = targetDateTime ? toInstant(targetDateTime) : undefined;
  const [heldTarget, setHeldTarget] = useState(target);
  const [timeLeft, setTimeLeft] = useState(NO_TIME_LEFT);
  const [isActive, setIsActive] = useState(false);
  const repetition = useRef<ReturnType<typeof setInterval>>(undefined);

  useEffect(() => {
    if (stopCountdown) {
      setIsActive(false);
      return;
    }
    if (!target || target !== heldTarget) {
      setHeldTarget(target);
      setTimeLeft(NO_TIME_LEFT);
      setIsActive(false);
      return;
    }
    const first = partsLeft(target);
    if (!hasAny(first)) return;
    setIsActive(true);
    setTimeLeft(first);
    const timer = setInterval(() => setTimeLeft(partsLeft(target)), 1000);
    repetition.current = timer;
    return () => clearInterval(timer);
  }, [target, heldTarget, stopCountdown]);

  useEffect(() => {
    if (!target || !isActive || hasAny(timeLeft)) return;
    clearInterval(repetition.current);
    setIsActive(false);
    onCountdownEnd?.();
  }, [target, isActive, timeLeft, onCountdownEnd]);

  return { timeLeft, isCountdownActive: isActive };
}
