/*
 * Turns the text into the end positions of its markdown chunks, and moves the shown length along
 * them on a timer.
 */
import { useEffect, useRef, useState } from 'react';
import { splitIntoMarkdownChunks } from '../utilities/text';

function boundariesOf(text: string): number[] {
  let end = 0;
  // Chunks of 3, 4 and 2 characters end at 3, 7 and 9.
  return splitIntoMarkdownChunks(text).map(({ length }) => {
    end += length;
    return end;
  });
}

/** Reveals one chunk of `text` each interval. A text that grows keeps what is already shown. */
export function useSmoothReveal(text: string, intervalMs = 5): string {
  const [length, setLength] = useState(0);
  const revealed = useRef(0);

  useEffect(() => {
    if (revealed.current >= text.length) return;
    const boundaries = boundariesOf(text);
    let steppedAt = Date.now();
    const timer = setInterval(() => {
      // A late tick catches up.
      const steps = Math.floor((Date.now() - steppedAt) / intervalMs);
      if (steps < 1) return;
      // Only whole steps are used up: 12 ms at an interval of 5 are two steps, and the other 2 ms
      // count towards the next tick.
      steppedAt += steps * intervalMs;
      const next = boundaries.findIndex((boundary) => boundary > revealed.current);
      // With ends 3, 7, 9 and 3 characters shown, next is 1, so two steps lead to 9.
      revealed.current = boundaries[next + steps - 1] ?? text.length;
      setLength(revealed.current);
      if (revealed.current >= text.length) clearInterval(timer);
    }, intervalMs);
    return () => clearInterval(timer);
  }, [text, intervalMs]);

  return text.slice(0, length);
}
