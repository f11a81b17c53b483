import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Icon } from '../icons/Icon';
import type { IconToken } from '../icons/icon-token';
import { Box } from '../styles/Box';
import { Heading } from '../typography/families';
import { ScreenTitleContext } from '../typography/screen-title';
import { PageStart } from './PageStart';
import { Secondary } from './text';

interface Props {
  icon: IconToken;
  title: string;
  text?: string;
  /** Buttons, the most helpful first. There is no header, so one of them must lead away. */
  children?: ReactNode;
  testID?: string;
}

/** A full-screen message, such as an error that leaves nothing else to show. */
export function MessagePage({ icon, title, text, children, testID }: Props) {
  return (
    <Box testID={testID} flex={1} bg="element/background/section">
      {/* With larger text, the buttons can lie below the end of a small phone's screen. */}
      <ScrollView keyboardShouldPersistTaps="handled" alwaysBounceVertical={false} contentContainerStyle={styles.fill}>
        <Box alignItems="center" justifyContent="center" gap="between-xl" p="padding-7xl" style={styles.fill}>
          <Box
            alignItems="center"
            justifyContent="center"
            width="content-5xl"
            height="content-5xl"
            radius="radius-max"
            bg="element/background/container"
          >
            <Icon token={icon} size="icon-lg" />
          </Box>
          <PageStart>
            <Box gap="between-xs" style={styles.column}>
              <ScreenTitleContext value={true}>
                <Heading.Md style={styles.centered}>{title}</Heading.Md>
              </ScreenTitleContext>
              <Secondary.Md style={styles.centered}>{text}</Secondary.Md>
            </Box>
          </PageStart>
          {children && (
            <Box gap="between-sm" style={styles.column}>
              {children}
            </Box>
          )}
        </Box>
      </ScrollView>
    </Box>
  );
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  column: { width: '100%', maxWidth: 320 },
  centered: { textAlign: 'center' },
});
