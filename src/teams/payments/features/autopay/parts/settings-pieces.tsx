import { SummaryList, SummaryRow } from '@app/teams/payments/parts/SummaryList';
import { AUTOPAY_STATUS_BADGES } from '@core/features/autopay/texts';
import type { AutopayStatus } from '@core/features/autopay/types';
import { Badge } from '@kit/controls/badges/Badge';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';

export const TitledBlock = ({ title, children }: { title?: string; children: ReactNode }) => (
  <Box gap="between-sm">
    {title && <Heading.Xxs color={SECONDARY_COLOR}>{title}</Heading.Xxs>}
    {children}
  </Box>
);

export const AutopaySettingsSection = ({ title, children }: { title?: string; children: ReactNode }) => (
  <TitledBlock title={title}>
    <SummaryList variant="outline" size="small" borderColor="element/foreground/contour/outline-alternate">
      {children}
    </SummaryList>
  </TitledBlock>
);

interface RowProps {
  label: string;
  value?: ReactNode;
  trailing?: ReactNode;
}

export const AutopaySettingsRow = ({ label, value, trailing }: RowProps) => (
  <SummaryRow
    label={label}
    labelColor="action/foreground/content/secondary"
    orientation="vertical"
    size="small"
    embedded
    customValue={!value || typeof value === 'string' ? <Body.Md>{value}</Body.Md> : value}
    trailing={trailing}
  />
);

/** For an autopay that is set up. */
export function AutopayStatusBadge({ status }: { status: AutopayStatus }) {
  if (status === 'ACTIVE') {
    return <Badge size="small" color="success" leftIcon="circle-small-fill" content={AUTOPAY_STATUS_BADGES.active} />;
  }
  if (status === 'PENDING') {
    return <Badge size="small" color="warning" leftIcon="circle-small-fill" content={AUTOPAY_STATUS_BADGES.pending} />;
  }
  return <Badge size="small" color="secondary" content="Set up" />;
}
