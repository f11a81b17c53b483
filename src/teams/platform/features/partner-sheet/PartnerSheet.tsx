import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { type OpenQuestion, partnerQuestions } from '@platform/partner-sheet';
import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

/** Draws what a stand-in asks through `askPartner`. */
export function PartnerSheet() {
  const question = useSyncExternalStore(partnerQuestions.subscribe, partnerQuestions.current);
  return (
    <SheetDialog
      show={question !== undefined}
      close={() => question?.settle()}
      accessibilityLabel={question?.partner}
      testID="partner-sheet"
    >
      {question && <PartnerScreen key={question.id} question={question} />}
    </SheetDialog>
  );
}

function PartnerScreen({ question }: { question: OpenQuestion }) {
  const { partner, icon, title, message, details, choices, simulate, cancelLabel = 'Cancel', settle } = question;
  const entries = Object.entries(choices);
  const rows = entries.flatMap(([key, choice]) => (typeof choice === 'string' ? [] : [{ key, row: choice }]));
  const buttons = entries.flatMap(([key, choice]) => (typeof choice === 'string' ? [{ key, label: choice }] : []));

  return (
    <Box gap="between-lg" pt="padding-4xl">
      <View style={styles.header}>
        <Thumbnail icon={icon} />
        <Strong.Xxs style={[styles.grows, { minWidth: useWordsWidth() }]}>{partner}</Strong.Xxs>
        <View>
          <Badge content="Simulated" color="secondary" size="small" />
        </View>
      </View>
      <Box gap="between-xs">
        <Heading.Md>{title}</Heading.Md>
        {message && <Secondary.Sm>{message}</Secondary.Sm>}
      </Box>
      {details && (
        <View>
          {Object.entries(details).map(([label, value]) => (
            <ValueLine key={label} label={label} value={value} />
          ))}
        </View>
      )}
      {rows.length > 0 && (
        <RowGroup>
          {rows.map(({ key, row }) => (
            <LinkRow key={key} {...row} onPress={() => settle(key)} />
          ))}
        </RowGroup>
      )}
      <Box gap="between-sm">
        {buttons.map(({ key, label }, index) => (
          <Button
            key={key}
            content={label}
            size="large"
            behavior="fill"
            color={index === 0 ? 'primary' : 'secondary'}
            onPress={() => settle(key)}
          />
        ))}
        {cancelLabel !== null && (
          <Button content={cancelLabel} size="large" behavior="fill" color="secondary" onPress={() => settle()} />
        )}
      </Box>
      {simulate && <SimulateMenu outcomes={simulate} onChoose={settle} />}
    </Box>
  );
}

interface SimulateMenuProps {
  outcomes: Readonly<Record<string, string>>;
  onChoose: (key: string) => void;
}

function SimulateMenu({ outcomes, onChoose }: SimulateMenuProps) {
  const [isExpanded, setExpanded] = useState(false);
  return (
    <View style={styles.menu}>
      <Divider />
      <PressTarget
        role="button"
        aria-expanded={isExpanded}
        onPress={() => setExpanded(!isExpanded)}
        style={styles.menuRow}
        pressedStyle={styles.pressed}
      >
        <Label.Sm color={SECONDARY_COLOR} style={styles.grows}>
          Simulate
        </Label.Sm>
        <Icon
          token={isExpanded ? 'caret-up-regular' : 'caret-down-regular'}
          size="content-xs"
          color={SECONDARY_COLOR}
        />
      </PressTarget>
      {isExpanded &&
        Object.entries(outcomes).map(([key, label]) => (
          <PressTarget
            key={key}
            role="button"
            onPress={() => onChoose(key)}
            style={styles.menuRow}
            pressedStyle={styles.pressed}
          >
            <Label.Md style={styles.grows}>{label}</Label.Md>
            <Icon token="caret-right-regular" size="content-xs" color={SECONDARY_COLOR} />
          </PressTarget>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  grows: { flex: 1 },
  /** The last row's touch height already leaves room below its text. */
  menu: { marginBottom: -12 },
  menuRow: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  pressed: { opacity: 0.6 },
});
