import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ButtonLink } from '../../../controls/buttons/ButtonLink';
import { InteractiveRow, type InteractiveRowProps } from '../../../controls/rows/InteractiveRow';
import { Thumbnail } from '../../../controls/thumbnails/Thumbnail';
import { Icon } from '../../../icons/Icon';
import type { IconToken } from '../../../icons/icon-token';
import { Divider } from '../../../layout/Divider';
import { Row } from '../../../layout/Row';
import type { ColorToken } from '../../../theme/color-tokens';
import { Body, Heading } from '../../../typography/families';

export const caret = <Icon token="caret-right-regular" size="content-xs-h" />;

export function SectionHeading({ title, link }: { title: string; link?: string }) {
  return (
    <Row justifyContent="space-between" style={{ gap: 12, marginTop: 28, marginBottom: 4, minHeight: 28 }}>
      <Heading.Sm style={{ flexShrink: 1 }}>{title}</Heading.Sm>
      {link && <ButtonLink content={link} onPress={() => {}} />}
    </Row>
  );
}

interface ItemRowProps extends Pick<InteractiveRowProps, 'trailing' | 'onPress' | 'accessibilityLabel'> {
  icon: IconToken;
  title: string;
  note: string;
}

export const ItemRow = ({ icon, title, note, ...rest }: ItemRowProps) => (
  <InteractiveRow
    leading={<Thumbnail icon={icon} />}
    middle={{
      header: { variant: 'utility-heading', heading: title, numberOfLines: 2 },
      body: { variant: 'multi-line', content: note },
    }}
    {...rest}
  />
);

/** Rows with a line between them. */
export const Rows = ({ children }: { children: ReactNode[] }) =>
  children.map((row, index) => (
    <View key={index}>
      {index > 0 && <Divider />}
      {row}
    </View>
  ));

interface AmountLineProps {
  label: string;
  amount: string;
  color?: ColorToken;
}

export const AmountLine = ({ label, amount, color }: AmountLineProps) => (
  <Row justifyContent="space-between" style={{ gap: 16, paddingVertical: 5 }}>
    <Body.Xs color="element/foreground/content/on-surface-alternate" style={{ flexShrink: 1 }}>
      {label}
    </Body.Xs>
    <Body.Xs tabular color={color}>
      {amount}
    </Body.Xs>
  </Row>
);
