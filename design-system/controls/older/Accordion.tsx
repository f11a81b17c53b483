import { type ReactNode, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import { Divider } from '../../layout/Divider';
import { AnimatedView } from '../../motion/AnimatedView';
import { Body, Heading } from '../../typography/families';
import { PressTarget } from '../press/PressTarget';
import { MotionView, usePressTransition } from '../press/press-motion';

export interface AccordionItemProps {
  title: string;
  icon?: ReactNode;
  /** Texts are drawn as such, anything else as it is. */
  children?: ReactNode;
  /** For an owner that decides itself which rows are open. */
  isOpen?: boolean;
  onToggle?: (isOpen: boolean) => void;
}

/** A row that opens in place. */
export function AccordionItem({ title, icon, children, isOpen, onToggle }: AccordionItemProps) {
  const id = useId();
  const transition = usePressTransition();
  const [isOpenAlone, setIsOpenAlone] = useState(false);
  const isShown = isOpen ?? isOpenAlone;
  const toggle = () => {
    setIsOpenAlone(!isShown);
    onToggle?.(!isShown);
  };

  return (
    <View>
      <PressTarget
        onPress={toggle}
        aria-expanded={isShown}
        aria-controls={id}
        style={styles.row}
        pressedStyle={styles.pressed}
      >
        {icon}
        <Heading.Xxs style={styles.title}>{title}</Heading.Xxs>
        <MotionView style={[transition, { transform: [{ rotate: isShown ? '180deg' : '0deg' }] }]}>
          <Icon token="caret-down-bold" size="content-xs" color="element/foreground/content/on-surface-alternate" />
        </MotionView>
      </PressTarget>
      {isShown && (
        <AnimatedView id={id} style={styles.content}>
          {typeof children === 'string' ? (
            <Body.Sm color="element/foreground/content/on-surface-alternate">{children}</Body.Sm>
          ) : (
            children
          )}
        </AnimatedView>
      )}
    </View>
  );
}

export interface AccordionProps {
  icon?: ReactNode;
  title?: string;
  items: readonly { title: string; content: ReactNode }[];
}

export function Accordion({ icon, title, items }: AccordionProps) {
  return (
    <View>
      {title && (
        <View style={styles.heading}>
          {icon}
          <Heading.Sm>{title}</Heading.Sm>
        </View>
      )}
      {items.map((item, position) => (
        <View key={item.title}>
          {position > 0 && <Divider />}
          <AccordionItem title={item.title}>{item.content}</AccordionItem>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, borderRadius: 8 },
  pressed: { opacity: 0.6 },
  title: { flex: 1 },
  content: { paddingBottom: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8 },
});
