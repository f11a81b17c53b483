import { Badge } from '../badges/Badge';

export interface CustomSwitchProps {
  on: boolean;
  /** In place of "On" and "Off". */
  textOverride?: string;
}

/** Tells whether something is on. In spite of its name it can't be switched. */
export function CustomSwitch({ on, textOverride }: CustomSwitchProps) {
  return <Badge content={textOverride ?? (on ? 'On' : 'Off')} color={on ? 'success' : 'secondary'} size="small" />;
}
