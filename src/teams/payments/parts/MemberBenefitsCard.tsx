import { openLink } from '@core/services/links/open-link';
import { AccordionItem } from '@kit/controls/older/Accordion';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import { toIconToken } from '@kit/icons/icon-names';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRows } from '@kit/screen/loading';
import { Caret, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ComponentProps, ReactNode } from 'react';

export interface MemberBenefit {
  iconName: IconToken;
  title: string;
  description: ReactNode;
  /** The rest applies to the plain list only. */
  iconSize?: ComponentProps<typeof Icon>['size'];
  termsLink?: string;
  onPress?: () => void;
  isCardHolderBenefit?: boolean;
  isVelloraExclusive?: boolean;
}

interface Props {
  title: string;
  content: MemberBenefit[];
  /** Rows that open in place (the default), or a plain list. */
  displayType?: 'accordion' | 'list';
  isLoading?: boolean;
}

interface BenefitRowProps extends MemberBenefit {
  isFirst: boolean;
}

function BenefitRow({
  iconName,
  iconSize = 'content-sm',
  title,
  description,
  termsLink,
  onPress,
  ...benefit
}: BenefitRowProps) {
  const color = benefit.isVelloraExclusive ? 'action/foreground/content/context' : 'action/foreground/content/primary';
  return (
    <Box>
      {benefit.isCardHolderBenefit && (
        <Box pt={benefit.isFirst ? 'padding-md' : 'padding-3xl'}>
          <Secondary.Xs>Cardholder Benefit</Secondary.Xs>
        </Box>
      )}
      <InteractiveRow
        alignment="top"
        leading={<Icon token={toIconToken(iconName)} size={iconSize} color={color} />}
        middle={
          <Box gap="between-3xs">
            <Strong.Xxs color={color}>{title}</Strong.Xxs>
            <Secondary.Xs>
              {description}
              {termsLink && (
                <Secondary.Xs
                  role="link"
                  style={{ textDecorationLine: 'underline' }}
                  onPress={() => void openLink(termsLink)}
                >
                  {' Terms apply.'}
                </Secondary.Xs>
              )}
            </Secondary.Xs>
          </Box>
        }
        trailing={onPress && <Caret />}
        onPress={onPress}
      />
    </Box>
  );
}

export function MemberBenefitsCard({ title, content, displayType = 'accordion', isLoading }: Props) {
  if (content.length === 0 && !isLoading) return null;
  if (displayType === 'list') {
    return (
      <RowGroup title={title}>
        {content.map((benefit, index) => (
          <BenefitRow key={benefit.title} {...benefit} isFirst={index === 0} />
        ))}
      </RowGroup>
    );
  }
  return (
    <Box pt="padding-xl">
      <Secondary.Xs>{title}</Secondary.Xs>
      {isLoading ? (
        <LoadingRows count={1} />
      ) : (
        content.map(({ iconName, title, description }) => (
          <AccordionItem key={title} title={title} icon={<Icon token={iconName} size="content-sm" />}>
            {description}
          </AccordionItem>
        ))
      )}
    </Box>
  );
}
