import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useSmoothReveal } from '../hooks/use-smooth-reveal';
import { splitIntoMarkdownChunks } from '../utilities/text';

interface Props {
  text: string;
  /** Milliseconds for each step. */
  speed?: number;
  onComplete?: () => void;
  children: (shown: string) => ReactNode;
}

/** For a text that is still growing. `onComplete` is called each time the reveal catches up. */
export function SmoothStreamingText({ text, speed = 5, onComplete, children }: Props) {
  const revealed = useSmoothReveal(text, speed);
  useEffect(() => {
    if (revealed === text) onComplete?.();
  }, [revealed, text, onComplete]);
  return children(revealed);
}

/** For a finished text. Another text starts again from nothing. */
export function StreamingText({
  text,
  speed = 5,
  chunksPerTick = 3,
  onComplete,
  children,
}: Props & { chunksPerTick?: number }) {
  const [shown, setShown] = useState('');
  const complete = useEffectEvent(() => onComplete?.());

  useEffect(() => {
    const chunks = typeof text === 'string' ? splitIntoMarkdownChunks(text) : [];
    let timer: ReturnType<typeof setTimeout> | undefined;
    const step = (end: number) => {
      setShown(chunks.slice(0, end).join(''));
      if (end < chunks.length) timer = setTimeout(() => step(end + chunksPerTick), speed);
      else complete();
    };
    setShown('');
    if (chunks.length > 0) timer = setTimeout(() => step(chunksPerTick), speed);
    return () => clearTimeout(timer);
  }, [text, speed, chunksPerTick]);

  return children(shown);
}
