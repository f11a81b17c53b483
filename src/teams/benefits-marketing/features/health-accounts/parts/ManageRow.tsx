import { TpaLogoImage } from '@app/teams/benefits-marketing/features/reimbursements/parts/TpaLogoImage';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import type { ManagedRow } from '../rules';
import { MANAGE_ROW_COPY } from '../texts';

const ICONS = { account: 'bank-regular', card: 'credit-card-regular' } as const;

/** A linked account or card with the way to unlink it, or the invitation to link one. */
export function ManageRow({ row, isLocked }: { row: ManagedRow; isLocked: boolean }) {
  if (row.state === 'unlinked') {
    return <LinkRow icon="plus-regular" title={row.linkCta} isDisabled={isLocked} onPress={row.onLinkPress} />;
  }
  const { variant, title, subtitle, logoUrl, isUnlinking, onUnlinkPress } = row;
  return (
    <ItemRow
      mask
      leading={
        logoUrl ? (
          <Thumbnail variant="custom">
            <TpaLogoImage logoUrl={logoUrl} />
          </Thumbnail>
        ) : (
          <Thumbnail icon={ICONS[variant]} />
        )
      }
      title={title}
      note={subtitle}
      trailing={
        <Button
          content={MANAGE_ROW_COPY.unlinkLabel}
          color="secondary"
          size="small"
          accessibilityLabel={`${MANAGE_ROW_COPY.unlinkLabel} ${title}`}
          isLoading={isUnlinking}
          isDisabled={isLocked}
          onPress={onUnlinkPress}
        />
      }
    />
  );
}
