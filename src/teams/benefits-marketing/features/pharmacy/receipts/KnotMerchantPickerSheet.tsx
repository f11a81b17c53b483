import { pharmacyLog } from '@core/features/pharmacy/events';
import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { ErrorText } from '@kit/screen/ErrorText';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ClickEventName, ComponentName } from './events';
import { MerchantLogo } from './LinkedAccountsList';
import { useReceiptLinking } from './use-receipt-linking';

const TITLE = 'Where do you shop?';

interface Props {
  sheet: SheetController;
  /** The stores that can be linked. */
  merchants: readonly ReceiptMerchant[];
}

export function KnotMerchantPickerSheet({ sheet, merchants }: Props) {
  const [selectedId, setSelectedId] = useState<string>();
  const { link, linkingId, refusal, clearRefusal } = useReceiptLinking();
  const selected = merchants.find(({ id }) => id === selectedId);

  function select(id: string) {
    pharmacyLog(ComponentName.KnotMerchantPickerSheet).click(ClickEventName.LinkMerchantPressed);
    setSelectedId(id);
    clearRefusal();
  }

  async function continueWithPartner() {
    if (selected && (await link(selected))) sheet.close();
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={TITLE}
      testID="receipt-merchants"
      onClosed={() => {
        setSelectedId(undefined);
        clearRefusal();
      }}
      toolbar={{
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
      }}
    >
      <Box gap="between-lg">
        <Box gap="between-sm">
          <Heading.Md>{TITLE}</Heading.Md>
          <Secondary.Md>
            Sign in at a store, and we’ll look for HSA/FSA-eligible items in your receipts from there.
          </Secondary.Md>
        </Box>
        {merchants.length === 0 ? (
          <EmptyState icon="storefront-regular" title="No stores to link right now" />
        ) : (
          <Box role="radiogroup" aria-label="Stores">
            {merchants.map((merchant) => (
              <PressTarget
                key={merchant.id}
                role="radio"
                aria-checked={merchant.id === selectedId}
                accessibilityLabel={merchant.name}
                onPress={() => select(merchant.id)}
                style={styles.row}
              >
                <MerchantLogo merchant={merchant} />
                <View style={styles.name}>
                  <Strong.Xs>{merchant.name}</Strong.Xs>
                </View>
                <View>
                  <Radio isSelected={merchant.id === selectedId} removePadding />
                </View>
              </PressTarget>
            ))}
          </Box>
        )}
        {merchants.length > 0 && (
          <Box gap="between-sm">
            <ErrorText>{refusal}</ErrorText>
            <Button
              content="Continue with Knot"
              size="large"
              behavior="fill"
              offReason={!selected && 'Choose a store'}
              isLoading={linkingId !== undefined}
              onPress={() => void continueWithPartner()}
            />
          </Box>
        )}
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, borderRadius: 12 },
  name: { flex: 1 },
});
