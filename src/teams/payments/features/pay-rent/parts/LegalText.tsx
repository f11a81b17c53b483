import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { toPlatformStyle } from '@kit/typography/TokenText';
import type { ReactNode } from 'react';
import { useCardFeeDisclaimer, useColoradoDisclaimer, useLegalDisclaimer } from '../../fees/disclaimers';

const close = { marginTop: 0, marginBottom: 6 };

/** The line breaks are the texts' own layout; on this screen they are spaces. */
const unfolded = (text = '') => text.replace(/\s+/g, ' ').trim();

interface Props {
  payButtonLabel: string;
  hasRentCredit: boolean;
  /** Other issuers' credit cards bear a surcharge, and the law wants it said whose. */
  isCreditCard: boolean;
  /** For the methods that the agreement has no words for. */
  disclaimer: ReactNode;
}

/** What the member agrees to by paying. */
export function LegalText({ payButtonLabel, hasRentCredit, isCreditCard, disclaimer }: Props) {
  const { newTheme } = useZelkTheme();
  const agreement = useLegalDisclaimer(hasRentCredit)(payButtonLabel);
  const colorado = useColoradoDisclaimer();
  const cardFee = useCardFeeDisclaimer();
  const surcharge = isCreditCard ? (colorado ?? cardFee) : undefined;
  return (
    <>
      <Markdown
        color={newTheme.color['element/foreground/content/on-surface-alternate']}
        overrideStyles={{ paragraph: [toPlatformStyle(newTheme.typography.proportional.body.xs.standard), close] }}
      >
        {[surcharge, agreement].map(unfolded).filter(Boolean).join('\n\n')}
      </Markdown>
      {!agreement && disclaimer}
    </>
  );
}
