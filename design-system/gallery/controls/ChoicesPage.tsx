/*
 * Shows the controls that offer a choice: select boxes, context menus, menu items and seat tiles.
 * One party size, one tile and one flag live in the page, and controls bound to the same value
 * change together. The menus differ, each keeping its own open state in MenuButton. The guest and
 * action lists are built once, at module level.
 */
import { useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ContextMenu } from '../../controls/menus/ContextMenu';
import { ItemCheckbox, ItemRadio, ItemSelect, ItemToggle } from '../../controls/menus/choice-items';
import type { ContextMenuVariant } from '../../controls/menus/context-menu-colors';
import { ItemAction } from '../../controls/menus/ItemAction';
import { ComboBox } from '../../controls/selects/ComboBox';
import { SelectBox } from '../../controls/selects/SelectBox';
import { SelectTile } from '../../controls/selects/SelectTile';
import { SelectTileGroup } from '../../controls/selects/SelectTileGroup';
import type { SelectTileVariant } from '../../controls/selects/select-tile-config';
import { Specimen } from '../frame/Specimen';
import { dining } from './pictures/addresses';
import { Surface } from './Surface';

/**
 * Ids count from one: position 0 becomes '1', so the value '2' given to the compact SelectBox is
 * '2 guests'. The const assertion keeps variant and pattern as literal types.
 */
const guests = ['1 guest', '2 guests', '3 guests', '4 guests', '5 guests', '6 guests'].map(
  (label, position) => ({ id: String(position + 1), label, variant: 'select-check', pattern: 'right' }) as const,
);
/**
 * The same three actions go to each menu; the last is disabled to show an entry that can't be
 * chosen.
 */
const actions = [
  { id: 'statement', label: 'Download statement', leftIcon: 'download-regular' },
  { id: 'freeze', label: 'Freeze card', leftIcon: 'lock-regular' },
  { id: 'replace', label: 'Replace card', leftIcon: 'credit-card-regular', isDisabled: true },
];
const variants: ContextMenuVariant[] = ['material', 'secondary', 'context', 'primary'];
/**
 * Each variant gets a whole tile group with the same three seats, so the looks can be compared.
 */
const tileVariants: SelectTileVariant[] = ['elevated', 'surface', 'elevated-image'];

export default function ChoicesPage() {
  // Undefined until a choice is made, which leaves the first ComboBox without a value at the
  // start.
  const [party, setParty] = useState<string>();
  // The three tile groups share this, so picking the bar in one selects it in the others too. The
  // union type lets setTile be passed straight to onValueChange, and 'window' matches the value of
  // a tile.
  const [tile, setTile] = useState<string | number>('window');
  // Six controls read this flag, four menu items and two list items, so flipping one flips them
  // together. The disabled News toggle is given no value.
  const [isOn, setIsOn] = useState(true);
  const flip = () => setIsOn(!isOn);

  return (
    <>
      <Specimen title="Select boxes">
        <ComboBox
          label="Party size"
          placeholder="How many of you?"
          value={party}
          onValueChange={setParty}
          data={guests}
        />
        <SelectBox label="Party size" value="2" data={guests} size="compact" />
        <ComboBox
          label="Time"
          placeholder="Choose a time"
          data={guests}
          hasError
          helperText="Choose a time to go on."
        />
        <ComboBox label="Closed" placeholder="Nothing to choose" data={[]} isDisabled />
      </Specimen>
      <Specimen title="Menus" isRow>
        {variants.map((variant) => (
          <MenuButton key={variant} variant={variant} />
        ))}
      </Specimen>
      <Specimen title="Menu items">
        <Surface style={{ padding: 6, gap: 0 }}>
          <ItemAction content="Copy account number" leftIcon="copy-regular" keyboardShortcut="⌘C" onPress={() => {}} />
          <ItemAction content="Share" rightIcon="upload-regular" isDisabled onPress={() => {}} />
          <ItemSelect title="Newest first" isSelected={isOn} onChange={flip} />
          <ItemCheckbox title="Open now" isSelected={isOn} onChange={flip} />
          <ItemRadio title="Within a mile" isSelected={isOn} onChange={flip} />
          <ItemToggle title="Only places with points" isSelected={isOn} onChange={flip} />
        </Surface>
      </Specimen>
      <Specimen title="The same in a list">
        <Surface style={{ gap: 4 }}>
          <ItemCheckbox
            location="list"
            title="Rent reminders"
            description="Three days before rent is due"
            isSelected={isOn}
            onChange={flip}
          />
          <ItemToggle
            location="list"
            alignment="right"
            title="Offers nearby"
            description="At most one a week"
            isSelected={isOn}
            onChange={flip}
          />
          <ItemToggle
            location="list"
            alignment="right"
            title="News"
            description="Not in your building yet"
            isDisabled
            onChange={flip}
          />
        </Surface>
      </Specimen>
      {tileVariants.map((variant) => (
        <Specimen key={variant} title={`Tiles, ${variant}`}>
          <SelectTileGroup
            value={tile}
            onValueChange={setTile}
            accessibilityLabel="Seat"
            style={{ marginLeft: -5, marginRight: -20 }}
          >
            <SelectTile
              variant={variant}
              value="window"
              icon="sparkle-regular"
              title="Window"
              description="Quiet"
              image={dining}
            />
            <SelectTile
              variant={variant}
              value="bar"
              icon="cocktail-regular"
              title="Bar"
              description="No wait"
              image={dining}
            />
            <SelectTile
              variant={variant}
              value="terrace"
              icon="lotus-regular"
              title="Terrace"
              description="From April"
              image={dining}
              isDisabled
            />
          </SelectTileGroup>
        </Specimen>
      ))}
    </>
  );
}

/**
 * A component of its own because each variant needs its own anchor and open flag, and hooks
 * mustn't be called in a map callback.
 */
function MenuButton({ variant }: { variant: ContextMenuVariant }) {
  // The ref object is handed to the menu, not its content, which is null until the View has
  // mounted. Setting collapsable to false keeps Android from flattening that View away, so there
  // is a native view to anchor to.
  const anchor = useRef<HostInstance>(null);
  // The button's press can just open the menu; the flag returns to false through onClose. It also
  // feeds aria-expanded, so the announced state follows the menu.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View ref={anchor} collapsable={false}>
      <Button
        content={variant}
        size="small"
        color="secondary"
        rightIcon="caret-down-bold"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(true)}
      />
      <ContextMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={anchor}
        options={actions}
        onSelect={() => {}}
        variant={variant}
        menuWidth={240}
        accessibilityLabel="Card"
      />
    </View>
  );
}
