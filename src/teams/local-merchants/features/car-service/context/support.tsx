/*
 * Renders a support button and passes a function for rendering it down a bridged context, so that
 * components below the provider can place one with their own props. A press opens the concierge
 * for a signed-in member or the fallback link for others, and then runs `onComplete`.
 */
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { openLink } from '@core/services/links/open-link';
import { Button, type SmallerButtonProps } from '@kit/controls/buttons/Button';
import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { createBridgedContext } from './bridged-context';

interface SupportButtonProps extends Omit<SmallerButtonProps, 'content' | 'onPress'> {
  content?: string;
  /** For those who can't open the chat, because they haven't signed in. */
  fallbackUrl?: string;
  onComplete?: () => unknown;
}

export function ZelkSupportButton({ content = 'Support', fallbackUrl, onComplete, ...button }: SupportButtonProps) {
  const openConcierge = useOpenConcierge();
  const isAuthenticated = useSelector(isAuthenticatedSelector);

  async function getHelp() {
    if (isAuthenticated) openConcierge({ source: 'zelk_support_button' });
    else if (fallbackUrl) await openLink(fallbackUrl);
    // Runs even if there was nothing to open, but not if `openLink` rejects.
    await onComplete?.();
  }

  // Callers can override color and treatment, which stand before the spread, but not the press
  // handler after it.
  return <Button color="secondary" treatment="solid" {...button} content={content} onPress={() => void getHelp()} />;
}

const { Bridge, useValue } = createBridgedContext<{
  renderZelkSupportButton: (props?: SupportButtonProps) => ReactNode;
}>('useZelkSupport must be used within ZelkSupportProvider');

export const ZelkSupportProviderContextBridge = Bridge;
export const useZelkSupportContext = useValue;

/**
 * Built once for the module, so the context value keeps its identity between renders.
 */
const support = { renderZelkSupportButton: (props?: SupportButtonProps) => <ZelkSupportButton {...props} /> };
export const ZelkSupportProvider = ({ children }: { children: ReactNode }) => (
  <Bridge value={support}>{children}</Bridge>
);
