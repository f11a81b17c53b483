import { Icon } from '@kit/icons/Icon';
import { Caret, ItemRow } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';
import { useRideshareTabData } from './content';

/** What a linked account brings. */
export function RidePerks() {
  const { data } = useRideshareTabData();
  return data?.allRideshareBenefits?.map(({ id, icon, title, description }) => (
    <View key={id} style={styles.perk}>
      <Icon token={icon?.name ?? 'car-regular'} size="content-sm" />
      <Box flex={1}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Sm>{description}</Secondary.Sm>
      </Box>
    </View>
  ));
}

/** The same for a linked member, as a row that opens it. */
export function MemberBenefits({ title, caption }: { title: string; caption?: string | null }) {
  const sheet = useZelkSheet();
  return (
    <>
      <ItemRow
        leading={<Icon token="gift-regular" size="content-md" />}
        title={title}
        note={caption}
        trailing={<Caret />}
        onPress={sheet.open}
      />
      <TitledSheet ref={sheet.ref} title={title} close={sheet.close}>
        <Box gap="between-lg">
          <RidePerks />
        </Box>
      </TitledSheet>
    </>
  );
}

const styles = StyleSheet.create({ perk: { flexDirection: 'row', gap: 12 } });
