import type { CoreButtonProps } from '../../controls/older/CoreButton';

export interface SheetButtons {
  primaryBtnProps?: CoreButtonProps;
  secondaryBtnProps?: CoreButtonProps | readonly CoreButtonProps[];
  tertiaryBtnProps?: CoreButtonProps;
}

interface SlottedButton {
  /** Names the slot and not the label: a button that says "Saving" in place of "Save" is still the same one. */
  key: string;
  button: CoreButtonProps;
}

/** A sheet's buttons in their order, each with the type of its slot unless it names its own. */
export function buttonsInOrder({ primaryBtnProps, secondaryBtnProps, tertiaryBtnProps }: SheetButtons) {
  const buttons: SlottedButton[] = [];
  if (primaryBtnProps) buttons.push({ key: 'primary', button: { type: 'primary', ...primaryBtnProps } });
  const isList = Array.isArray(secondaryBtnProps);
  for (const [index, secondary] of [secondaryBtnProps ?? []].flat().entries()) {
    const key = isList ? `secondary ${secondary.label || index}` : 'secondary';
    buttons.push({ key, button: { type: 'secondary', ...secondary } });
  }
  if (tertiaryBtnProps) buttons.push({ key: 'tertiary', button: { type: 'tertiary', ...tertiaryBtnProps } });
  return buttons;
}
