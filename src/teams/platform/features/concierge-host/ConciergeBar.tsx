import { ConciergeFloatingButton } from '@concierge/dictation/ConciergeFloatingButton';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { useAuth } from '@core/features/auth/selectors';
import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { lazy, Suspense, useState } from 'react';

const ConciergeBarComposer = lazy(untilLoaded(() => import('./ConciergeBarComposer')));

/** The room that a list leaves at its end, so that the button doesn't cover its last row. */
export const CONCIERGE_BAR_HEIGHT = 56;

/**
 * A floating button that opens into a composer with dictation. What the member asks starts a new chat.
 * Put it last in a `PageFrame`.
 */
export function ConciergeBar({ label = '', source }: { label?: string; source: string }) {
  const { isAuthenticated } = useAuth();
  const openConcierge = useOpenConcierge();
  const [isOpen, setOpen] = useState(false);
  const [text, setText] = useState('');

  function ask(message: string) {
    setOpen(false);
    setText('');
    openConcierge({ source, shouldOpenNewConversation: true, initialMessage: { message, shouldSend: true } });
  }

  function open() {
    if (!isAuthenticated) return void askToSignIn();
    // What the button says, such as "Book a ride", is what the member wants.
    setText(text || label);
    setOpen(true);
  }

  const button = <ConciergeFloatingButton conciergeConfig={{ text: label || undefined }} onAskConcierge={open} />;
  if (!isOpen) return button;
  return (
    <Suspense fallback={button}>
      <ConciergeBarComposer value={text} onChangeText={setText} onSubmit={ask} onClose={() => setOpen(false)} />
    </Suspense>
  );
}
