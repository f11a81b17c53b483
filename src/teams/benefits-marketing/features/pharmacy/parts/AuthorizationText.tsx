import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { NestedScroll } from '@kit/sheets/NestedScroll';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { ScrollView, StyleSheet } from 'react-native';
import { HIPAA_AUTHORIZATION } from '../texts';

/** The HIPAA authorization, in a box that scrolls by itself. */
export const AuthorizationText = () => (
  <Box bg="element/background/container" radius="radius-md">
    <NestedScroll>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        nestedScrollEnabled
        style={styles.authorization}
        contentContainerStyle={styles.paragraphs}
      >
        <ReachByKeys />
        {HIPAA_AUTHORIZATION.map((paragraph) => (
          <Paragraph.Sm key={paragraph} color={SECONDARY_COLOR}>
            {paragraph}
          </Paragraph.Sm>
        ))}
      </ScrollView>
    </NestedScroll>
  </Box>
);

const styles = StyleSheet.create({
  authorization: { maxHeight: 300 },
  paragraphs: { gap: 12, padding: 16 },
});
