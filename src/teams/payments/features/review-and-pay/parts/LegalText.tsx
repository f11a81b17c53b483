import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { selectIsColorado } from '@core/features/residence/selectors';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { getColoradoDisclaimer, useCardFeeDisclaimer, useColoradoDisclaimer } from '../../rent-home/disclaimers';

const small = { fontSize: 13, lineHeight: 18, marginVertical: 0 };

/** Whose surcharge a credit card bears, and what the law says of it. */
function SurchargeNotice() {
  const { newTheme } = useZelkTheme();
  const isColorado = useSelector(selectIsColorado);
  const colorado = useColoradoDisclaimer();
  const cardFee = useCardFeeDisclaimer();
  // The line breaks are the text's own layout; on this screen they are spaces.
  const notice = colorado ?? cardFee?.replace(/\s+/g, ' ');
  return (
    <Markdown
      color={newTheme.color['element/foreground/content/on-surface-alternate']}
      overrideStyles={{ paragraph: small }}
    >
      {[notice, isColorado && getColoradoDisclaimer()].filter(Boolean).join('\n\n')}
    </Markdown>
  );
}

/** What the member agrees to by paying. */
export const LegalText = ({ disclaimer, isCreditCard }: { disclaimer: ReactNode; isCreditCard: boolean }) => (
  <>
    {isCreditCard && <SurchargeNotice />}
    {disclaimer}
  </>
);
