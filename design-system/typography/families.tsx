import type { TypographyCategory } from '../tokens/typography';
import { NewDesignTextComp, type TokenTextProps } from './TokenText';
import type { TextSizeName } from './typography-tokens';

function member(type: TypographyCategory, size: TextSizeName) {
  // biome-ignore lint/correctness/noComponentHookFactories: called once a member, when this module loads.
  const FamilyText = (props: TokenTextProps) => <NewDesignTextComp {...props} type={type} size={size} />;
  FamilyText.displayName = `${type}.${size}`;
  return FamilyText;
}

export const Display = { Sm: member('display', 'sm'), Md: member('display', 'md') };

export const Heading = {
  Xxs: member('heading', '2xs'),
  Xs: member('heading', 'xs'),
  Sm: member('heading', 'sm'),
  Md: member('heading', 'md'),
  Lg: member('heading', 'lg'),
  Xl: member('heading', 'xl'),
};

export const Label = {
  Xs: member('label', 'xs'),
  Sm: member('label', 'sm'),
  Md: member('label', 'md'),
  Lg: member('label', 'lg'),
};

export const Body = {
  Xs: member('body', 'xs'),
  Sm: member('body', 'sm'),
  Md: member('body', 'md'),
  Lg: member('body', 'lg'),
};

export const Paragraph = {
  Sm: member('paragraph', 'sm'),
  Md: member('paragraph', 'md'),
  Lg: member('paragraph', 'lg'),
};
