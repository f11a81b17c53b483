interface Entry {
  key: string;
  index: number;
}

/** The part of the browser's navigation interface that is used here. Unlike `history`, it leaves out the pages in frames. */
interface BrowserNavigation {
  currentEntry: Entry | null;
  entries: () => Entry[];
  traverseTo: (key: string) => Record<'committed' | 'finished', Promise<unknown>>;
}

const ignore = () => {};

/**
 * Call it when a frame closes. Every page that was open in it stays a step of the browser's history, and the app's way back
 * must pass over them all: among those steps, the address would still be the frame's, and a reload would open it again.
 */
export function passOverFrames() {
  const { navigation } = globalThis as { navigation?: BrowserNavigation };
  // Some browsers lack it.
  if (!navigation) return;
  history.go = (steps = 0) => {
    const entry = steps && navigation.entries()[(navigation.currentEntry?.index ?? 0) + steps];
    if (!entry) return History.prototype.go.call(history, steps);
    // A step that another one overtakes rejects.
    for (const moved of Object.values(navigation.traverseTo(entry.key))) moved.catch(ignore);
  };
}
