import type { CoreButtonType } from '@kit/controls/older/CoreButton';

const types: readonly string[] = ['primary', 'secondary', 'tertiary', 'black', 'pharmacy'] satisfies CoreButtonType[];

/** The editors name a button's style as they please; what the app doesn't know is a primary button. */
export function buttonTypeOf(ctaStyle: string | null | undefined): CoreButtonType {
  const type = ctaStyle?.toLowerCase() ?? '';
  return types.includes(type) ? (type as CoreButtonType) : 'primary';
}
