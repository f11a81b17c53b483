import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { useState, useSyncExternalStore } from 'react';

/**
 * Not an `import()`: the sheet is needed most when the connection is down, so its code is downloaded with this file.
 * It only runs at the first prompt, because it brings the animation and gesture libraries with it.
 */
const requireSheet = (): typeof import('./SubmissionSheet') => require('./SubmissionSheet');

/** Shows the prompts of every submission. */
export function SubmissionHost() {
  const prompt = useSyncExternalStore(subscribeToPrompts, getPrompt);
  const [shown, setShown] = useState({ prompt, count: 0 });
  if (prompt && prompt !== shown.prompt) setShown({ prompt, count: shown.count + 1 });
  if (!shown.prompt) return null;
  const { SubmissionSheet } = requireSheet();
  // A sheet of its own for each prompt, so that the previous one closing can't dismiss it.
  return <SubmissionSheet key={shown.count} prompt={shown.prompt} isShown={prompt !== undefined} />;
}
