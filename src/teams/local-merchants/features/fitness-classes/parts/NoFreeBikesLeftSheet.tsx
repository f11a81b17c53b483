import { Button } from '@kit/controls/buttons/Button';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Paragraph } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

const NONE_LEFT = 'Unfortunately, there are no free spots left for this class. You can still book';

interface Props {
  /** Books the class for cash or points. Left out where that isn't possible. */
  onBook?: () => void;
  onCloseTap: () => void;
  customText?: string;
  customBookLabel?: string;
}

/** What a sheet says about a member-day class whose free spots are gone. */
export function NoFreeBikesLeftSheet({ onBook, onCloseTap, customText, customBookLabel }: Props) {
  const text = onBook
    ? `${NONE_LEFT} a spot for this class for cash or points`
    : `${NONE_LEFT} classes for cash or points in our Fitness tab`;
  return (
    <View style={styles.content}>
      <Paragraph.Md color={SECONDARY_COLOR} style={styles.text}>
        {customText ?? text}
      </Paragraph.Md>
      {onBook && (
        <Button content={customBookLabel ?? 'Book class with cash or points'} behavior="fill" onPress={onBook} />
      )}
      <Button content="Close" color="secondary" behavior="fill" onPress={onCloseTap} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 16, paddingHorizontal: 8, paddingBottom: 16 },
  text: { paddingHorizontal: 8 },
});
