import { Pill, type PillProps } from './Pill';

export interface CorePillProps extends Omit<PillProps, 'text' | 'intent'> {
  label: string;
  type?: PillProps['intent'];
}

export function CorePill({ label, type = 'primary', ...pill }: CorePillProps) {
  return <Pill {...pill} text={label} intent={type} />;
}
