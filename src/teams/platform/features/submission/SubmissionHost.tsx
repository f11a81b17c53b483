import { untilLoaded } from '@core/services/navigation/lazy-screen';
import {
  answerPrompt,
  getPrompt,
  promptsExpected,
  type SubmissionPrompt,
  subscribeToPrompts,
} from '@core/services/submission/prompts';
import { showAlert } from '@platform/alert';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { getPromptTexts } from './texts';

type SheetModule = typeof import('./SubmissionSheet');

/** How long a prompt waits for a sheet that is still downloading. */
const SHEET_WAIT_MS = 2000;

const loadSheet = untilLoaded(() => import('./SubmissionSheet'));

/**
 * The sheet brings the animation and gesture libraries, so it stays out of the start. It is needed most when the
 * connection is down, so it loads with the first screen that can submit, not at the first prompt.
 */
function useSheetModule() {
  const [sheetModule, setSheetModule] = useState<SheetModule>();
  useEffect(() => void promptsExpected.then(loadSheet).then(setSheetModule), []);
  return sheetModule;
}

function showAsAlert(prompt: SubmissionPrompt) {
  const { title, body } = getPromptTexts(prompt);
  const dismiss = () => answerPrompt(false);
  if (prompt.kind !== 'earlier-open') return showAlert(title, body, [{ text: 'Got it', onPress: dismiss }]);
  showAlert(title, `${body} Continue anyway?`, [
    { text: 'Not now', isCancel: true, onPress: dismiss },
    { text: 'Continue anyway', onPress: () => answerPrompt(true) },
  ]);
}

/** Shows the prompts of every submission; as a system alert if the connection went down before the sheet arrived. */
export function SubmissionHost() {
  const prompt = useSyncExternalStore(subscribeToPrompts, getPrompt);
  const sheetModule = useSheetModule();
  useEffect(() => {
    if (!prompt || sheetModule) return;
    const timer = setTimeout(() => showAsAlert(prompt), SHEET_WAIT_MS);
    return () => clearTimeout(timer);
  }, [prompt, sheetModule]);

  const [shown, setShown] = useState({ prompt, count: 0 });
  if (prompt && prompt !== shown.prompt) setShown({ prompt, count: shown.count + 1 });
  if (!shown.prompt || !sheetModule) return null;
  // A sheet of its own for each prompt, so that the previous one closing can't dismiss it.
  return <sheetModule.SubmissionSheet key={shown.count} prompt={shown.prompt} isShown={prompt !== undefined} />;
}
