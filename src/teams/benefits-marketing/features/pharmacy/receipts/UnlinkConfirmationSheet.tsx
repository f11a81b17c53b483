import { pharmacyLog } from '@core/features/pharmacy/events';
import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { format } from '@core/services/errors/zelk-error';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { ClickEventName, ComponentName, ErrorEventName, SuccessEventName } from './events';
import { useUnlinkAccountMutation } from './requests';
import { LINK_BENEFITS } from './texts';

const TITLE = 'Unlink this account?';

const showResult = (title: string, type: 'positive' | 'negative') =>
  showToast({ title, type, duration: 5000, animationType: 'TOP' });

export function UnlinkConfirmationSheet({ sheet, merchant }: { sheet: SheetController; merchant: ReceiptMerchant }) {
  const [unlinkAccount, { isLoading, isError, reset }] = useUnlinkAccountMutation();
  const { id: merchantId, name, accountId } = merchant;
  const failure = `Couldn't unlink ${name}. Try again.`;

  async function unlink() {
    if (!accountId) return;
    const log = pharmacyLog(ComponentName.UnlinkConfirmSheet);
    log.click(ClickEventName.UnlinkMerchantPressed, { merchantId });
    const { error } = await unlinkAccount({ accountId });
    if (error) {
      log.error(ErrorEventName.FailedToUnlinkMerchant, { error: format(error).message, merchantId });
      showResult(failure, 'negative');
      return;
    }
    log.success(SuccessEventName.MerchantUnlinked, { merchantId });
    showResult(`${name} unlinked`, 'positive');
    sheet.close();
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={TITLE}
      testID="unlink-receipts"
      onClosed={reset}
      toolbar={{
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
      }}
    >
      <Box gap="between-2xl">
        <Box gap="between-sm">
          <Heading.Md>{TITLE}</Heading.Md>
          <Secondary.Md>You’ll lose these benefits. Purchases we already found stay in your wallet.</Secondary.Md>
        </Box>
        <Box gap="between-lg">
          <Row style={styles.row}>
            <View style={styles.name}>
              <Strong.Sm>{name}</Strong.Sm>
            </View>
            {merchant.status === 'linked' && <Badge content="Linked" color="success" size="small" />}
            {merchant.status === 'failed' && <Badge content="Disconnected" color="secondary" size="small" />}
          </Row>
          {LINK_BENEFITS.map((benefit, index) => (
            <Row accessible key={benefit.id} style={styles.row}>
              <Thumbnail variant="text-tile" size="sm" text01={index + 1} hasHighlight />
              <Box flex={1}>
                <Strong.Xxs numberOfLines={1}>{benefit.title}</Strong.Xxs>
                <Secondary.Xs numberOfLines={1}>{benefit.text}</Secondary.Xs>
              </Box>
            </Row>
          ))}
        </Box>
        <Box gap="between-sm">
          <ErrorText>{isError ? failure : undefined}</ErrorText>
          <Button
            content="Unlink account"
            size="large"
            behavior="fill"
            isLoading={isLoading}
            onPress={() => void unlink()}
          />
          <Button content="Keep linked" color="secondary" size="large" behavior="fill" onPress={sheet.close} />
        </Box>
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({ row: { gap: 12 }, name: { flex: 1 } });
