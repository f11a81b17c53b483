import { AccordionItem } from '@kit/controls/older/Accordion';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRows } from '@kit/screen/loading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';

export interface MemberBenefit {
  iconName: IconToken;
  title: string;
  description: ReactNode;
}

interface Props {
  title: string;
  content: MemberBenefit[];
  isLoading?: boolean;
}

// TODO(buy-a-home): add the plain list that a listing shows, with its links and captions.
/** Benefits as rows that open in place. */
export function MemberBenefitsCard({ title, content, isLoading }: Props) {
  if (isLoading) return <LoadingRows count={2} />;
  if (content.length === 0) return null;
  return (
    <Box bg="element/background/surface" radius="radius-xs" mx="between-lg" px="padding-3xl" pt="padding-xl">
      <Secondary.Xs>{title}</Secondary.Xs>
      {content.map(({ iconName, title, description }) => (
        <AccordionItem key={title} title={title} icon={<Icon token={iconName} size="content-sm" />}>
          {description}
        </AccordionItem>
      ))}
    </Box>
  );
}
