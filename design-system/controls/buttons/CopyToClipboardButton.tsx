import { copyText } from '@platform/clipboard';
import { useEffect, useRef, useState } from 'react';
import { Icon, iconSize } from '../../icons/Icon';
import type { ColorToken } from '../../theme/color-tokens';
import { showErrorBanner } from '../../toasts/banners';
import { liveRegion } from '../../toasts/live-region';
import type { IconSizeToken } from '../../tokens/sizes';
import { Announcement } from '../../typography/Announcement';
import { PressTarget } from '../press/PressTarget';

const LEAST_TARGET = 44;

export interface CopyToClipboardButtonProps {
  text: string;
  /** What is copied, for a screen reader: "Copy order number". */
  accessibilityLabel?: string;
  iconSize?: IconSizeToken;
  iconColor?: ColorToken;
  /** How long the check mark stays, in milliseconds. */
  resetTimeout?: number;
  onSuccess?: () => void;
}

/** A copy icon that turns into a check mark for a moment. */
export function CopyToClipboardButton({
  text,
  accessibilityLabel = 'Copy',
  iconSize: size = 'content-sm',
  iconColor = 'action/foreground/content/context',
  resetTimeout = 4000,
  onSuccess,
}: CopyToClipboardButtonProps) {
  const [isCopied, setIsCopied] = useState(false);
  const resetTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(resetTimer.current), []);

  const copy = () =>
    copyText(text).then(
      () => {
        clearTimeout(resetTimer.current);
        setIsCopied(true);
        resetTimer.current = setTimeout(() => setIsCopied(false), resetTimeout);
        onSuccess?.();
      },
      () => showErrorBanner('We couldn’t copy that'),
    );

  return (
    <PressTarget
      aria-label={isCopied ? 'Copied' : accessibilityLabel}
      {...liveRegion}
      isDisabled={isCopied}
      reach={Math.max(0, (LEAST_TARGET - iconSize(size)) / 2)}
      onPress={() => void copy()}
    >
      <Announcement isNews>{isCopied && 'Copied'}</Announcement>
      <Icon token={isCopied ? 'check-bold' : 'copy-regular'} size={size} color={iconColor} />
    </PressTarget>
  );
}
