import type { CoreButtonProps } from '../../controls/older/CoreButton';

export interface SheetButtons {
  primaryBtnProps?: CoreButtonProps;
  secondaryBtnProps?: CoreButtonProps | readonly CoreButtonProps[];
  tertiaryBtnProps?: CoreButtonProps;
}

/** A sheet's buttons in their order, each with the type of its slot unless it names its own. */
export function buttonsInOrder({ primaryBtnProps, secondaryBtnProps, tertiaryBtnProps }: SheetButtons) {
  const buttons: CoreButtonProps[] = [];
  if (primaryBtnProps) buttons.push({ type: 'primary', ...primaryBtnProps });
  for (const secondary of [secondaryBtnProps ?? []].flat()) buttons.push({ type: 'secondary', ...secondary });
  if (tertiaryBtnProps) buttons.push({ type: 'tertiary', ...tertiaryBtnProps });
  return buttons;
}
