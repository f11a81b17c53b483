import type { SwitchableMerchant } from '@core/services-query/knot';
import { Badge } from '@kit/controls/badges/Badge';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';

interface Props {
  merchant: SwitchableMerchant;
  isBusy: boolean;
  onPress: () => void;
}

const NOTES: Record<SwitchableMerchant['status'], string | undefined> = {
  unlinked: undefined,
  linked: 'Pays with your Zelk Card',
  pending: 'Your card is on its way there',
  failed: 'This didn’t work. Try again',
};

function Trailing({ merchant: { status, offers }, isBusy }: Pick<Props, 'merchant' | 'isBusy'>) {
  if (isBusy) return <LoaderTripleDot size="small" color="element/foreground/content/on-surface" />;
  if (status === 'linked') return <Icon token="check-circle-fill" color="validation/foreground/content/success" />;
  const multiplier = offers?.find(({ type }) => type === 'POINTS_MULTIPLIER')?.multiplier;
  return multiplier ? (
    <Badge content={`${multiplier}X points`} size="small" color="primary" />
  ) : (
    <Icon token="caret-right-regular" size="content-xs-h" />
  );
}

export function MerchantRow({ merchant, isBusy, onPress }: Props) {
  const { name, logoUrl, status } = merchant;
  const isSettled = status === 'linked' || status === 'pending';
  return (
    <InteractiveRow
      leading={logoUrl ? <Thumbnail variant="image" src={logoUrl} /> : <Thumbnail icon="storefront-regular" />}
      middle={
        <Box>
          <Heading.Xs>{name}</Heading.Xs>
          {NOTES[status] && <Body.Sm color="element/foreground/content/on-surface-alternate">{NOTES[status]}</Body.Sm>}
        </Box>
      }
      trailing={<Trailing merchant={merchant} isBusy={isBusy} />}
      onPress={isSettled ? undefined : onPress}
    />
  );
}
