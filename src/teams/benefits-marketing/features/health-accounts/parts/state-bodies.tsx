import type { Dollars } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button, type ButtonProps } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Display } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { MISSING_DETAILS } from '../texts';

type Action = Pick<ButtonProps, 'content' | 'color' | 'onPress'>;

const Body = ({ children, actions }: { children?: ReactNode; actions: Action[] }) => (
  <Box gap="between-lg">
    {children}
    <ButtonRow>
      {actions.map((action) => (
        <Button key={action.content} behavior="fill" {...action} />
      ))}
    </ButtonRow>
  </Box>
);

const Texts = ({ heading, text }: { heading: string; text: string }) => (
  <Box gap="between-2xs">
    <Strong.Xs>{heading}</Strong.Xs>
    <Secondary.Sm>{text}</Secondary.Sm>
  </Box>
);

interface BalanceProps {
  balance: Dollars;
  isBalanceAvailable: boolean;
}

const Balance = ({ balance, isBalanceAvailable }: BalanceProps) =>
  isBalanceAvailable && (
    <Box>
      <Secondary.Sm>Current balance</Secondary.Sm>
      <Display.Sm mask isHeading={false}>
        {toCurrencyString(balance)}
      </Display.Sm>
    </Box>
  );

export const BothLinkedState = ({
  onPressManageAccount,
  ...balance
}: BalanceProps & { onPressManageAccount: () => void }) => (
  <Body actions={[{ content: 'Manage', onPress: onPressManageAccount }]}>
    <Balance {...balance} />
  </Body>
);

export const AccountOnlyState = ({
  onPressLinkCard,
  onPressManageAccount,
  ...balance
}: BalanceProps & { onPressLinkCard: () => void; onPressManageAccount: () => void }) => (
  <Body
    actions={[
      { content: 'Link card', onPress: onPressLinkCard },
      { content: 'Manage', color: 'secondary', onPress: onPressManageAccount },
    ]}
  >
    <Balance {...balance} />
  </Body>
);

export const CardOnlyState = ({
  onPressLinkAccount,
  onPressManageCard,
}: {
  onPressLinkAccount: () => void;
  onPressManageCard: () => void;
}) => (
  <Body
    actions={[
      { content: 'Link account', onPress: onPressLinkAccount },
      { content: 'Manage', color: 'secondary', onPress: onPressManageCard },
    ]}
  >
    <Texts
      heading="Link your FSA or HSA account"
      text="By linking your HSA or FSA account, you'll be able to see your current account balance."
    />
  </Body>
);

export const MissingDetailsState = ({ onPress }: { onPress: () => void }) => (
  <Body actions={[{ content: MISSING_DETAILS.button, onPress }]}>
    <Texts heading={MISSING_DETAILS.heading} text={MISSING_DETAILS.text} />
  </Body>
);

export const EmptyState = ({ onPressLink }: { onPressLink: () => void }) => (
  <Body actions={[{ content: 'Link FSA or HSA', onPress: onPressLink }]}>
    <Texts
      heading="Link your FSA or HSA account"
      text="Link your HSA/FSA account and card to automatically apply your benefits."
    />
  </Body>
);
