/*
 * Draws a chat screen with a fixed conversation: questions in bubbles on the right, answers as
 * plain text and a bookable offer card. Phone holds the toolbar above and the message box below,
 * while the talk scrolls between them. The one piece of state is the draft text, which lives in
 * the message box and goes no further. Colors come from a themed sheet read through a hook, and
 * fixed measures from a plain one.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { Icon } from '../../icons/Icon';
import { Row } from '../../layout/Row';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Card } from '../../surfaces/cards/Card';
import { ToolbarElevated } from '../../surfaces/toolbar/ToolbarElevated';
import { Body, Heading, Paragraph } from '../../typography/families';
import { toPlatformStyle } from '../../typography/TokenText';
import { typographyTokens } from '../../typography/typography-tokens';
import { Phone } from './parts/Phone';
import { Picture } from './parts/Picture';

/**
 * Takes a single string, not nested elements, because the whole child goes into one paragraph. The
 * bubble hugs the right edge, stops at 78% of the width, and has a tighter bottom right corner
 * than the other three.
 */
function Question({ children }: { children: string }) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.question}>
      <Paragraph.Sm>{children}</Paragraph.Sm>
    </View>
  );
}

function Composer() {
  const styles = useThemedStyles(sheet);
  // Typing updates the draft through `setText`, and Send sets it back to an empty string, which
  // brings the placeholder back.
  const [text, setText] = useState('');
  // Shared by the two quiet buttons; Send leaves it out and sets its own size. `as const` keeps
  // the values as literal types, since a widened `string` would not fit a prop that accepts a
  // fixed set of names.
  const ghost = { treatment: 'ghost', color: 'harmony', size: 'medium', style: layout.centred } as const;
  // The placeholder color is passed as a plain value, read out of a style entry that exists for
  // that purpose, because TextInput takes it as a prop and not as a style. In the style array
  // `styles.input` comes last, so its color and padding win over the typography token.
  return (
    <View style={styles.composer}>
      <ButtonIcon {...ghost} icon="plus-regular" accessibilityLabel="Add a picture" onPress={() => {}} />
      <TextInput
        value={text}
        onChangeText={setText}
        placeholder="Ask anything"
        aria-label="Ask anything"
        placeholderTextColor={styles.placeholder.color}
        style={[toPlatformStyle(typographyTokens.proportional.body.sm.standard), styles.input]}
      />
      <ButtonIcon {...ghost} icon="microphone-regular" accessibilityLabel="Speak" onPress={() => {}} />
      <ButtonIcon
        icon="arrow-up-bold"
        size="small"
        accessibilityLabel="Send"
        onPress={() => setText('')}
        style={layout.centred}
      />
    </View>
  );
}

export default function Concierge() {
  // Unlike the message box's object of the same name, this one carries the press handler and no
  // style, since the two toolbar buttons need different margins.
  const ghost = { treatment: 'ghost', color: 'harmony', size: 'medium', onPress: () => {} } as const;
  // No `tab` is passed, so Phone draws no tab bar and keeps its smaller bottom padding. The footer
  // sits after the scroll area, not over it, so the last message can't end up behind the message
  // box.
  return (
    <Phone
      header={
        <ToolbarElevated
          style={layout.toolbar}
          mainContent={<Heading.Xs>Concierge</Heading.Xs>}
          actionLeft={<ButtonIcon {...ghost} icon="x-regular" accessibilityLabel="Close" style={layout.left} />}
          actionRight={
            <ButtonIcon
              {...ghost}
              icon="clock-counter-clockwise-regular"
              accessibilityLabel="Earlier talks"
              style={layout.right}
            />
          }
        />
      }
      footer={<Composer />}
    >
      <Question>Can I get a table for two near home tonight? Something quiet.</Question>
      <Paragraph.Sm style={layout.answer}>
        Osteria Lina is two minutes from you and has a corner table at 7:30. You earn 3X points there.
      </Paragraph.Sm>
      <View style={layout.card}>
        <Card layout="dense" shadowMode="xSmallBottom">
          <View style={layout.offer}>
            <Picture name="restaurant" label="Osteria Lina" style={layout.picture} />
            <View>
              <Heading.Xs>Osteria Lina</Heading.Xs>
              <Body.Xs color="element/foreground/content/on-surface-alternate">Tonight, 7:30 PM · 2 people</Body.Xs>
            </View>
            <Button content="Book this table" size="medium" behavior="fill" onPress={() => {}} />
          </View>
        </Card>
      </View>
      <Question>Yes, and a ride there please.</Question>
      <Row style={layout.thinking} role="status">
        <Icon token="sparkle-fill" size="content-xs-h" color="visual/accent/accent-primary" />
        <Body.Sm color="element/foreground/content/on-surface-alternate">Looking at rides…</Body.Sm>
      </Row>
    </Phone>
  );
}

/**
 * Entries here mix theme tokens with raw numbers. The box radius of 26 is half its minimum height
 * of 52, which gives fully round ends while the text fits one line; change them together.
 * `minWidth: 0` lets the input shrink on the web, so the buttons beside it keep their room.
 */
const sheet = createThemedStyleSheet({
  question: {
    alignSelf: 'flex-end',
    maxWidth: '78%',
    paddingHorizontal: '3xl',
    paddingVertical: 'xl',
    borderRadius: 'xl',
    borderBottomRightRadius: '2xs',
    backgroundColor: 'theme:action/background/secondary',
  },
  composer: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    marginBottom: 30,
    minHeight: 52,
    paddingLeft: 'xs',
    paddingRight: 'md',
    borderRadius: 26,
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/outline-container',
    backgroundColor: 'theme:element/background/container-low',
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingVertical: 'no',
    color: 'theme:element/foreground/content/on-surface',
  },
  placeholder: { color: 'theme:element/foreground/content/on-surface-alternate' },
});

/**
 * The side margins of -7 move the toolbar buttons outward by the same amount, left and right.
 * `offer` uses a negative margin to take 4 off the card's own inner spacing on every side.
 */
const layout = StyleSheet.create({
  toolbar: { position: 'relative', paddingTop: 0 },
  left: { marginLeft: -7 },
  centred: { alignSelf: 'center' },
  right: { marginRight: -7 },
  answer: { marginVertical: 18, maxWidth: 300 },
  card: { maxWidth: 312, marginBottom: 18 },
  offer: { gap: 12, margin: -4 },
  picture: { width: '100%', aspectRatio: 2.2 },
  thinking: { gap: 8, marginTop: 16 },
});
