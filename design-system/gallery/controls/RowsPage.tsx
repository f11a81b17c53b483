/*
 * Shows list rows, from a single choice to rows with a chin. Three small helpers at the top make
 * the parts that recur, so the specimens stay short. InteractiveRow takes its parts as props:
 * leading and trailing as elements, middle as a description with header, body and action. Two
 * values are live: the chosen payment method, and the autopay flag, which changes both a toggle
 * and the text beside it.
 */
import { useState } from 'react';
import { Button } from '../../controls/buttons/Button';
import { InteractiveRow } from '../../controls/rows/InteractiveRow';
import { InteractiveRowChin } from '../../controls/rows/InteractiveRowChin';
import { InteractiveRowMiddleContent } from '../../controls/rows/InteractiveRowMiddleContent';
import { InteractiveRowTrailingText } from '../../controls/rows/InteractiveRowTrailingText';
import { ListItem } from '../../controls/rows/ListItem';
import { Radio } from '../../controls/selection/Radio';
import { Toggle } from '../../controls/selection/Toggle';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { Icon } from '../../icons/Icon';
import { Divider } from '../../layout/Divider';
import { Body } from '../../typography/families';
import { Specimen } from '../frame/Specimen';
import { Surface } from './Surface';

/**
 * One element can stand in several rows, since a React element is a fixed description and each
 * place gets its own instance.
 */
const caret = <Icon token="caret-right-bold" size="content-xs" />;
/**
 * A plain function called while rendering, not a component, so it adds no layer to the tree.
 */
const tile = (icon: string) => <Thumbnail icon={icon} />;
/**
 * Turns two strings into the header and body of a row's middle. Without the const assertion the
 * variants would widen to string, and a prop typed by exact variant names would refuse them.
 */
const texts = (heading: string, content: string) =>
  ({
    header: { variant: 'utility-heading', heading },
    body: { variant: 'one-line-ellipsize', content },
  }) as const;

/**
 * The id is what the page remembers and compares; name and note go to texts as heading and
 * content, and icon goes to tile.
 */
const methods = [
  { id: 'checking', icon: 'bank-regular', name: 'Checking ••••4321', note: 'No fee · Up to 1X points' },
  { id: 'card', icon: 'credit-card-regular', name: 'Zelk Card ••••0087', note: 'No fee · 1X points' },
  { id: 'debit', icon: 'credit-card-regular', name: 'Debit ••••9910', note: '$3.00 fee' },
];

/**
 * Each name doubles as the heading it is shown with. The same eyebrow is passed to all six, so one
 * map serves the variants with and without it.
 */
const headers = [
  'featured-heading-single',
  'featured-heading-eyebrow',
  'standard-heading-single',
  'utility-heading',
  'menu-standard',
  'menu-small',
] as const;
/**
 * Begins in lower case because it follows the variant's name, as in "multi-line: the building
 * keeps parcels". Its eighty or so characters give the variants something to cut or wrap.
 */
const long = 'the building keeps parcels for ten days, then they go back to whoever sent them.';

export default function RowsPage() {
  // One id for the whole list, so a press on another row moves the radio there. The handler is on
  // the row; the Radio is given just its state. The start value is the id of the first method.
  const [method, setMethod] = useState('checking');
  // Drives the Autopay row: while true the text reads "On the 1st of each month", otherwise "Off".
  // The toggle has the handler that flips it; the row's own handler is empty and leaves the flag
  // alone.
  const [isOn, setIsOn] = useState(true);

  // December rent has no onPress, as it tells something and leads nowhere. The lease row has none
  // either, but its text link carries a handler of its own. The hotel row wraps its divider and
  // chin in a fragment, so both arrive as one prop.
  return (
    <>
      <Specimen title="One of several">
        <Surface style={{ paddingVertical: 0, gap: 0 }}>
          {methods.map(({ id, icon, name, note }, position) => (
            <Row key={id} hasDivider={position > 0}>
              <InteractiveRow
                leading={tile(icon)}
                middle={texts(name, note)}
                trailing={<Radio isSelected={method === id} />}
                onPress={() => setMethod(id)}
              />
            </Row>
          ))}
        </Surface>
      </Specimen>
      <Specimen title="Leads on, or only tells">
        <InteractiveRow
          leading={tile('plane-right-regular')}
          middle={texts('Move points to an airline', '10 partners, 1:1')}
          trailing={caret}
          onPress={() => {}}
        />
        <InteractiveRow
          leading={tile('check-circle-regular')}
          middle={texts('December rent', 'Dec 1 · Checking ••••4321')}
          trailing={<InteractiveRowTrailingText heading="$2,140.00" body="+2,140 pts" />}
        />
        <InteractiveRow
          isDisabled
          leading={tile('house-simple-regular')}
          middle={texts('Use points for rent', 'From 1,000 points')}
          trailing={caret}
          onPress={() => {}}
        />
      </Specimen>
      <Specimen title="With a control of its own">
        <InteractiveRow
          leading={tile('arrows-clockwise-regular')}
          middle={texts('Autopay', isOn ? 'On the 1st of each month' : 'Off')}
          trailing={<Toggle isSelected={isOn} onPress={() => setIsOn(!isOn)} accessibilityLabel="Autopay" />}
          onPress={() => {}}
        />
        <InteractiveRow
          leading={tile('credit-card-regular')}
          middle={texts('Card balance', '$486.20')}
          trailing={<Button content="Pay" size="small" onPress={() => {}} />}
          onPress={() => {}}
        />
      </Specimen>
      <Specimen title="Middle content">
        <InteractiveRow
          leading={tile('gift-box-regular')}
          middle={{
            header: { variant: 'standard-heading-eyebrow', eyebrow: 'Around your home', heading: 'Osteria Lina' },
            body: { variant: 'icon-lockup', token: 'map-pin-fill', size: 'xs', content: '0.2 mi' },
            action: {
              variant: 'badge',
              prefix: 'Earn',
              content: [{ content: '3X points', color: 'status', size: 'XS' }],
            },
          }}
          alignment="top"
          onPress={() => {}}
        />
        <InteractiveRow
          middle={{
            header: {
              variant: 'featured-heading-double',
              heading: 'Your lease ends in March. See what renewing would bring you.',
            },
            body: { variant: 'two-line-ellipsize', size: 'sm', content: 'Renew by January 31 to keep your rate.' },
            action: { variant: 'text-link', content: 'See the offer', onPress: () => {} },
          }}
        />
      </Specimen>
      <Specimen title="Headers and bodies">
        {headers.map((variant) => (
          <InteractiveRowMiddleContent key={variant} header={{ variant, heading: variant, eyebrow: 'eyebrow' }} />
        ))}
        {(['one-line-ellipsize', 'two-line-ellipsize', 'multi-line'] as const).map((variant) => (
          <InteractiveRowMiddleContent key={variant} body={{ variant, size: 'sm', content: `${variant}: ${long}` }} />
        ))}
        <InteractiveRowMiddleContent
          body={{ variant: 'two-line-split', content: { body1: '48 Alder Court, 5B', body2: 'New York, NY 10001' } }}
          action={{
            variant: 'mini-summary',
            text: 'Checking ••••4321',
            thumbnail: <Thumbnail size="xs" icon="bank-fill" />,
          }}
        />
      </Specimen>
      <Specimen title="Surface, with a chin">
        <Surface style={{ padding: 0 }}>
          <InteractiveRow
            variant="surface"
            style={{ borderRadius: 16 }}
            leading={tile('suitcase-rolling-regular')}
            middle={texts('Hotel Alma, Lisbon', 'Mar 3 to 6')}
            trailing={caret}
            onPress={() => {}}
            chin={
              <>
                <Divider style={{ marginVertical: 12 }} />
                <InteractiveRowChin
                  variant="icon"
                  heading="Earn 2X points"
                  body="When you pay with your Zelk Card"
                  icon={<Icon token="caret-right-bold" size="content-xs" />}
                />
              </>
            }
          />
        </Surface>
      </Specimen>
      <Specimen title="Older rows">
        <Surface style={{ padding: 0, gap: 0 }}>
          <ListItem chevron bottomBorder onPress={() => {}}>
            <Body.Md>Notifications</Body.Md>
          </ListItem>
          <ListItem checked bottomBorder size="small" onPress={() => {}}>
            <Body.Md>English</Body.Md>
          </ListItem>
          <ListItem disabled onPress={() => {}}>
            <Body.Md>Not available here</Body.Md>
          </ListItem>
        </Surface>
      </Specimen>
    </>
  );
}

/**
 * Puts the divider above a row, not below it. With hasDivider set for positions above 0, three
 * methods get two dividers, between the rows and none at either end. The key belongs on Row, the
 * outermost element of the map.
 */
function Row({ hasDivider, children }: { hasDivider: boolean; children: React.ReactNode }) {
  // The fragment adds no view, so divider and row are laid out as if they had been passed to the
  // Surface directly.
  return (
    <>
      {hasDivider && <Divider />}
      {children}
    </>
  );
}
