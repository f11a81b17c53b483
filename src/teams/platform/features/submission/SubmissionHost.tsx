import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { useState, useSyncExternalStore } from 'react';
import { SubmissionSheet } from './SubmissionSheet';

/** Shows the prompts of every submission. Not lazy: it is needed most when the connection is down. */
export function SubmissionHost() {
  const prompt = useSyncExternalStore(subscribeToPrompts, getPrompt);
  const [shown, setShown] = useState({ prompt, count: 0 });
  if (prompt && prompt !== shown.prompt) setShown({ prompt, count: shown.count + 1 });
  if (!shown.prompt) return null;
  // A sheet of its own for each prompt, so that the previous one closing can't dismiss it.
  return <SubmissionSheet key={shown.count} prompt={shown.prompt} isShown={prompt !== undefined} />;
}
