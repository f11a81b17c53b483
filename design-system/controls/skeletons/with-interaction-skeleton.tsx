import { type ComponentType, useEffect, useState } from 'react';
import { DefaultListSkeleton } from './DefaultListSkeleton';

/** Long enough for the frame that opens the screen to be drawn first. */
const afterOpening = (run: () => void) => {
  const frame = requestAnimationFrame(() => requestAnimationFrame(run));
  return () => cancelAnimationFrame(frame);
};

/** A heavy list lets its screen open first and shows its shape until then. */
export function withInteractionSkeleton<Props extends object>(List: ComponentType<Props>) {
  function ListAfterOpening(props: Props) {
    const [isOpen, setIsOpen] = useState(false);
    useEffect(() => afterOpening(() => setIsOpen(true)), []);
    return isOpen ? <List {...props} /> : <DefaultListSkeleton />;
  }
  ListAfterOpening.displayName = `withInteractionSkeleton(${List.displayName ?? List.name})`;
  return ListAfterOpening;
}
