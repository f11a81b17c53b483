import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useEffect, useRef } from 'react';

/** A sheet whose answer code can wait for. Closed or left behind it answers with nothing, so that nobody waits for ever. */
export function useAwaitableSheet<Answer>() {
  const { ref, open, close } = useZelkSheet();
  const waiting = useRef<(answer?: Answer) => void>(undefined);

  function settle(answer?: Answer) {
    const resolve = waiting.current;
    waiting.current = undefined;
    resolve?.(answer);
  }

  useEffect(
    () => () => {
      waiting.current?.();
      waiting.current = undefined;
    },
    [],
  );

  return {
    /** For the sheet itself. */
    sheetProps: { ref, onClosed: () => settle() },
    ask(): Promise<Answer | undefined> {
      settle();
      const answer = new Promise<Answer | undefined>((resolve) => {
        waiting.current = resolve;
      });
      open();
      return answer;
    },
    answer(value?: Answer) {
      settle(value);
      close();
    },
  };
}
