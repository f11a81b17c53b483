import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { openExternalLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { Caret, ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useIsNarrow } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { getInitials } from '../rules';

interface Portrait {
  photoUrl?: string;
  initials?: string;
}

function PersonAvatar({ photoUrl, initials }: Portrait) {
  if (photoUrl) return <CoreImage source={{ uri: photoUrl }} style={styles.avatar} />;
  return (
    <Box bg="element/background/container" alignItems="center" justifyContent="center" style={styles.avatar}>
      {initials ? (
        <Label.Md maxFontSizeMultiplier={1}>{initials}</Label.Md>
      ) : (
        <Icon token="user-regular" size="content-sm" />
      )}
    </Box>
  );
}

interface Props extends Portrait {
  role?: string;
  primary: string;
  description?: string;
  onPress?: () => void;
  /** Nobody is assigned yet. */
  isEmpty?: boolean;
  /** A match is under way. */
  isPending?: boolean;
}

export function CardRow({ role, primary, description, onPress, isEmpty, isPending, ...portrait }: Props) {
  // The whole row is pressed, so the text goes before the label where there isn't room for both.
  const isNarrow = useIsNarrow();
  const moreLines = isNarrow ? 1 : 0;
  return (
    <PressTarget role="button" isDisabled={isPending} onPress={onPress} style={styles.row}>
      <PersonAvatar {...portrait} />
      <Box flex={1} gap="between-3xs">
        {/* Above the trailing label, so that it has the full width. */}
        {role && <Secondary.Xs numberOfLines={1 + moreLines}>{role}</Secondary.Xs>}
        <Box flexDirection="row" alignItems="center" gap="between-sm">
          <Box flex={1} gap="between-3xs">
            <Strong.Xxs numberOfLines={2 + moreLines}>{primary}</Strong.Xxs>
            {description && <Secondary.Xs numberOfLines={3}>{description}</Secondary.Xs>}
          </Box>
          {!isPending && (
            <Box flexDirection="row" alignItems="center" gap="between-3xs">
              {!isNarrow && <Label.Sm>{isEmpty ? 'Start' : 'View details'}</Label.Sm>}
              <Caret />
            </Box>
          )}
        </Box>
      </Box>
    </PressTarget>
  );
}

export const SkeletonCardRow = () => (
  <LoadingState>
    <View style={styles.row}>
      <Skeleton width={40} height={40} borderRadius={20} />
      <Box flex={1} gap="between-xs">
        <Skeleton width="70%" height={14} />
        <Skeleton width="50%" height={18} />
      </Box>
    </View>
  </LoadingState>
);

interface Contact {
  name: string;
  note: string;
  photoUrl?: string;
  phone?: string;
  email?: string;
}

export function ContactCard({ name, note, photoUrl, phone, email }: Contact) {
  return (
    <RowGroup>
      <ItemRow leading={<PersonAvatar photoUrl={photoUrl} initials={getInitials(name)} />} title={name} note={note} />
      {phone && (
        <LinkRow
          icon="phone-regular"
          title="Call"
          note={formatPhoneNumberIntl(phone)}
          isExternal
          onPress={() => void openExternalLink(`tel:${phone}`)}
        />
      )}
      {email && (
        <LinkRow
          icon="envelope-regular"
          title="Email"
          note={email}
          isExternal
          onPress={() => void openExternalLink(`mailto:${email}`)}
        />
      )}
    </RowGroup>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 14, paddingLeft: 14, paddingRight: 10 },
  avatar: { width: 40, height: 40, borderRadius: 20 },
});
