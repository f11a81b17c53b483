import { pharmacyLog } from '@core/features/pharmacy/events';
import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { ClickEventName, ComponentName } from './events';
import { UnlinkConfirmationSheet } from './UnlinkConfirmationSheet';
import { useReceiptLinking } from './use-receipt-linking';

export const MerchantLogo = ({ merchant: { logoUrl } }: { merchant: ReceiptMerchant }) =>
  logoUrl ? <Thumbnail variant="image" src={logoUrl} /> : <Thumbnail icon="storefront-regular" />;

export function LinkedAccountRow({ merchant }: { merchant: ReceiptMerchant }) {
  const sheet = useZelkSheet();
  const { link, linkingId, refusal } = useReceiptLinking();
  const { id, name, status, accountId } = merchant;
  const isFailed = status === 'failed';
  const unlinkButton = accountId && (
    <Button
      content="Unlink"
      color="secondary"
      size="small"
      accessibilityLabel={`Unlink ${name}`}
      isDisabled={linkingId === id}
      onPress={sheet.open}
    />
  );
  // Two buttons leave no room for the text beside them.
  const reconnect = (
    <Box gap="between-sm">
      <Secondary.Xs mask>Sign in again to keep your receipts coming</Secondary.Xs>
      <ErrorText>{refusal}</ErrorText>
      <Box flexDirection="row" flexWrap="wrap" gap="between-xs">
        <Button
          content="Reconnect"
          size="small"
          accessibilityLabel={`Reconnect ${name}`}
          isLoading={linkingId === id}
          onPress={() => void link(merchant)}
        />
        {unlinkButton}
      </Box>
    </Box>
  );
  return (
    <>
      <ItemRow
        mask
        leading={<MerchantLogo merchant={merchant} />}
        title={name}
        note={isFailed ? reconnect : status === 'linked' && 'Linked'}
        trailing={isFailed ? undefined : unlinkButton}
      />
      <UnlinkConfirmationSheet sheet={sheet} merchant={merchant} />
    </>
  );
}

interface Props {
  merchants: readonly ReceiptMerchant[];
  onAddAccount: () => void;
}

export function LinkedAccountsList({ merchants, onAddAccount }: Props) {
  function add() {
    pharmacyLog(ComponentName.KnotMerchantLinkCard).click(ClickEventName.AddAccountPressed);
    onAddAccount();
  }
  return (
    <Box gap="between-sm">
      <Row justifyContent="space-between" style={styles.header}>
        <Heading.Sm weight="standard">Linked accounts</Heading.Sm>
        <ButtonLink
          content="Add account"
          color="secondary"
          accessibilityHint="Opens a sheet to link a new merchant account"
          onPress={add}
        />
      </Row>
      <Rows>
        {merchants.map((merchant) => (
          <LinkedAccountRow key={merchant.id} merchant={merchant} />
        ))}
      </Rows>
    </Box>
  );
}

const styles = StyleSheet.create({ header: { flexWrap: 'wrap', columnGap: 12 } });
