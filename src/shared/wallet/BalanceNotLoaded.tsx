import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';

const ICONS = { points: 'zelk-points-regular', credits: 'card-dollar-fill', balance: 'money-regular' } as const;

interface Props {
  balance: keyof typeof ICONS;
  /** "Use points", "Travel credits" */
  title: string;
  isRetrying?: boolean;
  onRetry: () => unknown;
  /** Of what the member had chosen to pay with. */
  onTurnOff?: () => void;
}

/** Takes the place of a way to pay while nobody can say how much of it the member has. */
export const BalanceNotLoaded = ({ balance, title, isRetrying, onRetry, onTurnOff }: Props) => (
  <ItemRow
    icon={ICONS[balance]}
    title={title}
    note={`We couldn’t check your ${balance}.`}
    trailing={
      <Box alignItems="center" gap="between-2xs">
        <RetryButton size="small" color="secondary" isLoading={isRetrying} onRetry={onRetry} />
        {onTurnOff && (
          <ButtonLink
            content="Turn off"
            size="small"
            accessibilityLabel={`Turn off ${title}`}
            onPress={onTurnOff}
            style={{ alignSelf: 'center' }}
          />
        )}
      </Box>
    }
  />
);
