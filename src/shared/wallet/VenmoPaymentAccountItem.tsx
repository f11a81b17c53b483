import type { VenmoPaymentMethod } from '@core/features/wallet/types';
import { formatVenmoPaymentMethodSubtitle } from '@core/features/wallet/venmo';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { StackedTiltedThumbnails } from '@kit/controls/thumbnails/StackedTiltedThumbnails';
import type { ThumbnailProps } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import type { useVenmoLinking } from './use-venmo-linking';
import { StatusRow, VENMO_BLUE, VenmoThumbnail } from './VenmoStatusRow';

const FAN: ThumbnailProps[] = [
  { icon: 'logo-bold', elevation: 'elevation1', backgroundColor: 'element/background/surface' },
  {
    icon: 'logo-venmo-regular',
    elevation: 'elevation1',
    iconColor: 'visual/foreground/content/on-scrim-black',
    style: { backgroundColor: VENMO_BLUE },
  },
];

export const VenmoLogoPair = () => <StackedTiltedThumbnails thumbnails={FAN} />;

interface Props {
  /** None while no account is linked. */
  method?: VenmoPaymentMethod;
  /** The linked account can't be read any more. */
  isBroken?: boolean;
  linking: ReturnType<typeof useVenmoLinking>;
}

function UnlinkedCard({ linking }: Pick<Props, 'linking'>) {
  return (
    <Box
      alignItems="center"
      gap="between-sm"
      p="padding-3xl"
      radius="radius-lg"
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/outline-alternate"
    >
      <VenmoLogoPair />
      <Strong.Xs style={styles.centred}>Connect your Venmo account to Zelk</Strong.Xs>
      <Secondary.Sm style={styles.centred}>Split rent with roommates easily</Secondary.Sm>
      <Button
        content="Connect Venmo"
        size="small"
        isLoading={linking.isBusy}
        onPress={() => void linking.link()}
        style={styles.button}
      />
    </Box>
  );
}

/** The member's Venmo account with its state, and the sheets in which it is looked after. */
export function VenmoPaymentAccountItem({ method, isBroken = false, linking }: Props) {
  const details = useRef<SheetHandle>(null);
  const confirmation = useRef<SheetHandle>(null);
  if (!method && !isBroken) return <UnlinkedCard linking={linking} />;

  const funding = method && formatVenmoPaymentMethodSubtitle(method);
  return (
    <>
      <Box bg="element/background/container" radius="radius-lg">
        <PressTarget onPress={() => details.current?.open()} style={styles.pressed}>
          <StatusRow
            statusColor={isBroken ? 'validation/foreground/content/error' : 'validation/foreground/content/success'}
            statusIcon={isBroken ? 'warning-circle-fill' : 'check-circle-fill'}
            statusText={isBroken ? 'Relink required' : 'Connected'}
            trailing={
              linking.isBusy ? (
                <ActivityIndicator accessibilityLabel="Updating Venmo" />
              ) : (
                <Icon token="three-dot-horizontal-regular" />
              )
            }
          />
          {(funding || isBroken) && (
            <Secondary.Sm>
              {isBroken
                ? 'We couldn’t access your Venmo details. Relink your account to keep paying with it.'
                : funding}
            </Secondary.Sm>
          )}
        </PressTarget>
      </Box>
      <SheetPartial ref={details} accessibilityLabel="Venmo" testID="venmo-details">
        <Box gap="between-xl">
          <Row style={styles.head}>
            <VenmoThumbnail isLarge />
            <Box flex={1}>
              <Heading.Md>Venmo</Heading.Md>
              {method && <Secondary.Sm>@{method.uuid}</Secondary.Sm>}
            </Box>
          </Row>
          {funding && <Paragraph.Md>{funding}</Paragraph.Md>}
          <ButtonRow>
            <Button
              content="Unlink"
              color="secondary"
              size="large"
              behavior="fill"
              onPress={() => {
                details.current?.close();
                confirmation.current?.open();
              }}
            />
            <Button
              content="Relink"
              size="large"
              behavior="fill"
              onPress={() => {
                details.current?.close();
                void linking.link();
              }}
            />
          </ButtonRow>
        </Box>
      </SheetPartial>
      <SheetPartial ref={confirmation} accessibilityLabel="Unlink Venmo?" testID="venmo-unlink">
        <Box gap="between-sm">
          <Heading.Md>Unlink Venmo?</Heading.Md>
          <Secondary.Md>Payments in progress will still go through. You can reconnect anytime.</Secondary.Md>
          <Box gap="between-sm" mt="between-md">
            <Button
              content="Unlink Venmo"
              size="large"
              behavior="fill"
              onPress={() => {
                confirmation.current?.close();
                void linking.unlink();
              }}
            />
            <Button
              content="Cancel"
              color="secondary"
              size="large"
              behavior="fill"
              onPress={() => confirmation.current?.close()}
            />
          </Box>
        </Box>
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  button: { alignSelf: 'center', marginTop: 4 },
  pressed: { padding: 16, gap: 8, borderRadius: 16 },
  head: { gap: 12 },
});
