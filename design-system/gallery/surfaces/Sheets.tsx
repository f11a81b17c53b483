/*
 * Gathers the sheets of the design system: some open over the page from a button, others are drawn
 * at once in small screens of their own. The opening ones, apart from the dialog, follow one
 * pattern: a hook gives a ref for the sheet and `open` and `close` for the buttons, so no open
 * flag is kept here. The dialog is driven by state instead. Sheets from the older folder use the
 * same pattern with their own hook.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { InteractiveRow } from '../../controls/rows/InteractiveRow';
import { TextEntryEmail } from '../../controls/text-entries/TextEntryEmail';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { CoreSheet } from '../../sheets/older/CoreSheet';
import { CoreSheetHeader } from '../../sheets/older/CoreSheetHeader';
import { useCoreSheet } from '../../sheets/older/use-core-sheet';
import { RailAction } from '../../sheets/RailAction';
import { SheetDialog } from '../../sheets/SheetDialog';
import { SheetPartial } from '../../sheets/SheetPartial';
import { TitledSheet } from '../../sheets/TitledSheet';
import { useZelkSheet } from '../../sheets/use-sheet-controller';
import { ZelkSheetDraggable } from '../../sheets/ZelkSheet';
import { ZelkSheetFlatList } from '../../sheets/ZelkSheetFlatList';
import { Body, Heading } from '../../typography/families';
import { Specimen } from '../frame/Specimen';
import { Cover, Draggable, Peeking } from './ScreenSheets';

/**
 * Each specimen is a component of its own, which gives it its own controller or state. Opening the
 * dialog, for instance, renders only Question again and leaves the other specimens alone.
 */
export default function Sheets() {
  return (
    <>
      <Specimen title="Partial sheet">
        <Information />
      </Specimen>
      <Specimen title="Partial sheet with a title">
        <PhoneNumber />
      </Specimen>
      <Specimen title="Dialog">
        <Question />
      </Specimen>
      <Specimen title="Two resting heights, a list">
        <Places />
      </Specimen>
      <Specimen title="Core sheet" isRow>
        <Confirmation />
        <Contact />
      </Specimen>
      <Specimen title="Draggable, as tall as its content">
        <Short />
      </Specimen>
      <Specimen title="In its screen, drawn up over it">
        <Draggable />
      </Specimen>
      <Specimen title="Peeking">
        <Peeking />
      </Specimen>
      <Specimen title="The whole of a screen">
        <Cover />
      </Specimen>
    </>
  );
}

/**
 * Each text is also its React key, so no two may be equal.
 */
const paragraphs = [
  'You earn points on every rent payment made through the app, whichever way you pay.',
  'Points arrive when the payment has settled, usually within three days.',
  'They never expire while your account is open.',
];

/**
 * Two sheets stand side by side, though the button for the second sits inside the first. Opening
 * the example does not close the first sheet, so "Go back" only has to close the second to return
 * to it. In the first, the cross and "Got it" call the same `close`.
 */
function Information() {
  const sheet = useZelkSheet();
  // A second controller is needed because one ref cannot serve two sheets: they could not be
  // opened or closed apart.
  const inner = useZelkSheet();
  return (
    <>
      <Button content="How points work" color="secondary" onPress={sheet.open} />
      <SheetPartial
        ref={sheet.ref}
        toolbar={{
          mainContent: <Heading.Sm>How points work</Heading.Sm>,
          actionRight: <ButtonIcon icon="x-bold" color="harmony" accessibilityLabel="Close" onPress={sheet.close} />,
        }}
        actionRails={<RailAction leftButton={{ content: 'Got it', onPress: sheet.close }} />}
      >
        <View style={{ gap: 12 }}>
          {paragraphs.map((text) => (
            <Body.Md key={text} color="element/foreground/content/on-surface-alternate">
              {text}
            </Body.Md>
          ))}
          <Button content="See an example" treatment="ghost" color="secondary" onPress={inner.open} />
        </View>
      </SheetPartial>
      <SheetPartial
        ref={inner.ref}
        toolbar={{
          mainContent: <Heading.Sm>An example</Heading.Sm>,
          actionLeft: (
            <ButtonIcon icon="caret-left-bold" color="harmony" accessibilityLabel="Go back" onPress={inner.close} />
          ),
        }}
      >
        <Body.Md>A rent of $2,140 earns 2,140 points.</Body.Md>
      </SheetPartial>
    </>
  );
}

/**
 * `isAsking` alone decides whether the dialog shows. The dialog gets the same `close` as its
 * buttons, so the flag returns to false whichever of them ends it. If it stayed true, the next
 * press of "Send again" would set the value it already has, and React would change nothing. Cancel
 * and Retry both just close.
 */
function Question() {
  const [isAsking, setAsking] = useState(false);
  const close = () => setAsking(false);
  return (
    <>
      <Button content="Send again" color="secondary" onPress={() => setAsking(true)} />
      <SheetDialog show={isAsking} close={close} accessibilityLabel="Retry message">
        <View style={{ gap: 8, paddingTop: 20 }}>
          <Heading.Sm>Retry message</Heading.Sm>
          <Body.Md color="element/foreground/content/on-surface-alternate">
            Would you like to send this message again?
          </Body.Md>
          <View style={{ flexDirection: 'row', gap: 12, marginTop: 12 }}>
            <Button content="Cancel" color="secondary" size="large" style={{ flex: 1 }} onPress={close} />
            <Button content="Retry" size="large" style={{ flex: 1 }} onPress={close} />
          </View>
        </View>
      </SheetDialog>
    </>
  );
}

/**
 * Built once outside the component, so the list gets the same array on each render. The number,
 * from 1 to 40, makes each name unique, which `keyExtractor` depends on.
 */
const places = Array.from({ length: 40 }, (_, index) => `Osteria Lina ${index + 1}`);

/**
 * No snap points are passed, so the resting heights are the list sheet's own defaults; InlineSheet
 * shows how to set them. Pressing a row does nothing and leaves the sheet open.
 */
function Places() {
  const sheet = useZelkSheet();
  return (
    <>
      <Button content="Places nearby" color="secondary" onPress={sheet.open} />
      <ZelkSheetFlatList
        ref={sheet.ref}
        accessibilityLabel="Places nearby"
        data={places}
        contentContainerStyle={{ paddingHorizontal: 20 }}
        keyExtractor={(name) => name}
        renderItem={({ item }) => (
          <InteractiveRow
            middle={{
              header: { variant: 'utility-heading', heading: item },
              body: { variant: 'one-line', size: 'sm', content: 'Italian · $$ · 0.2 mi' },
            }}
            leading={<Thumbnail icon="fork-knife-vertical-fill" />}
            onPress={() => {}}
          />
        )}
      />
    </>
  );
}

/**
 * The title and description go in as text, while the actions are finished elements. The sheet does
 * not wire those up, so each button has to be given `sheet.close` itself. The sheet also takes
 * `close` as a prop, besides the ref through which it is opened. Both answers only close it.
 */
function PhoneNumber() {
  const sheet = useZelkSheet();
  return (
    <>
      <Button content="Change phone number" color="secondary" onPress={sheet.open} />
      <TitledSheet
        ref={sheet.ref}
        title="Change your phone number?"
        description="We’ll text a code to the new one. From then on, you sign in with it, and your building’s front desk reaches you there."
        close={sheet.close}
        actions={
          <>
            <Button content="Continue" size="large" behavior="fill" onPress={sheet.close} />
            <Button content="Keep this number" treatment="ghost" behavior="fill" onPress={sheet.close} />
          </>
        }
      />
    </>
  );
}

/**
 * With no snap points given, the height is left to the content, here a single line. No button
 * inside calls `close`, so leaving the sheet depends on its own gestures, which its text names.
 */
function Short() {
  const sheet = useZelkSheet();
  return (
    <>
      <Button content="Show" color="secondary" onPress={sheet.open} />
      <ZelkSheetDraggable ref={sheet.ref} accessibilityLabel="Short">
        <Body.Md>Pull me down, or press beside me.</Body.Md>
      </ZelkSheetDraggable>
    </>
  );
}

/**
 * The ref has to come from `useCoreSheet`, the hook that belongs to CoreSheet. Buttons are
 * described by a label and a handler, and the sheet draws them itself. Either one only closes the
 * sheet.
 */
function Confirmation() {
  const sheet = useCoreSheet();
  return (
    <>
      <Button content="Turn off autopay" color="secondary" onPress={sheet.open} />
      <CoreSheet
        ref={sheet.ref}
        title="Turn off autopay?"
        description="Your January rent is due in 5 days. You can turn autopay on again at any time."
        primaryBtnProps={{ label: 'Turn off', onPress: sheet.close }}
        tertiaryBtnProps={{ label: 'Keep it on', onPress: sheet.close }}
      />
    </>
  );
}

/**
 * Passes a `headerNode` where Confirmation passes a title. That header is a separate element, so
 * its close icon needs `sheet.close` handed to it directly. Content placed as children, here the
 * e-mail field, joins the header and the two buttons.
 */
function Contact() {
  const sheet = useCoreSheet();
  // Held here and not inside the sheet, so the typed text outlives the sheet's content and is
  // there when it opens again, whichever button closed it.
  const [email, setEmail] = useState('ada@example.com');
  return (
    <>
      <Button content="Edit contact info" color="secondary" onPress={sheet.open} />
      <CoreSheet
        ref={sheet.ref}
        headerNode={<CoreSheetHeader title="Edit contact info" showCloseIcon close={sheet.close} />}
        buttonLayout="horizontal"
        showButtonSeparator
        secondaryBtnProps={{ label: 'Cancel', onPress: sheet.close }}
        primaryBtnProps={{ label: 'Save', onPress: sheet.close }}
      >
        <TextEntryEmail value={email} onChangeText={setEmail} label="E-mail address" />
      </CoreSheet>
    </>
  );
}
