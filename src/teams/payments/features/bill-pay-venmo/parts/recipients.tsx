import { VENMO_BLUE } from '@app/shared/wallet/VenmoStatusRow';
import type { VenmoRecipient } from '@core/features/bill-pay/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ContactItem, getRecipientInitials, nameOf } from '../rules';

interface AvatarProps extends Pick<ComponentProps<typeof Avatar>, 'size' | 'testID'> {
  recipientName: string;
  isVenmoRecipient?: boolean;
  imageSrc?: string;
}

export const VenmoAvatar = ({ recipientName, isVenmoRecipient, imageSrc, size = 'medium', testID }: AvatarProps) => (
  <View aria-hidden>
    <Avatar src={imageSrc} fallback={getRecipientInitials(recipientName)} size={size} testID={testID} />
    {isVenmoRecipient && (
      <View style={styles.badge}>
        <Icon token="logo-venmo-regular" size="content-2xs" color="visual/fixed/neutral/neutral-fixed-white" />
      </View>
    )}
  </View>
);

export const ContactListItem = ({ item, onPress }: { item: ContactItem; onPress: () => void }) => (
  <LinkRow
    leading={<VenmoAvatar recipientName={item.name} isVenmoRecipient={item.isVenmo} imageSrc={item.imageUrl} />}
    title={item.name}
    note={item.label ? `${item.value} · ${item.label}` : item.value}
    mask
    onPress={onPress}
  />
);

export const RecipientRow = ({ recipient }: { recipient: VenmoRecipient }) => (
  <ItemRow
    leading={<VenmoAvatar recipientName={nameOf(recipient)} isVenmoRecipient />}
    title={nameOf(recipient)}
    note={recipient.recipientValue}
    mask
  />
);

/** For a step that was opened by a link, without the choice before it. */
export function NoRecipient() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page title="Pay with Venmo">
      <EmptyState
        icon="logo-venmo-regular"
        title="Who are you paying?"
        text="Choose who gets the payment first."
        action={{ label: 'Choose a recipient', onPress: () => navigateTo('SelectVenmoRecipient') }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  badge: { position: 'absolute', right: -4, bottom: -4, padding: 3, borderRadius: 999, backgroundColor: VENMO_BLUE },
});
