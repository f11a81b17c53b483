import type { ComponentRef } from 'react';
import type { HostInstance, View } from 'react-native';

type Element = ComponentRef<typeof View>;

/**
 * Moves the focus to `first`, which lies in a layer, and keeps it in the layer; the function it returns gives the focus
 * back to where it was.
 */
export type HoldFocus = (layer: Element, first: Element) => () => void;

/** Keeps keys and the focus out of a view that something covers, until the function it returns is called. */
export type KeepOut = (view: Element) => () => void;

/** Moves the focus to a view without keeping it there; the function it returns gives the focus back. */
export type LendFocus = (view: Element) => () => void;

/**
 * Has a screen reader go on from a title or a layer, unless something else has taken the focus by itself. A phone knows no
 * view that only groups others: give it `collapsable={false}`.
 */
export type ReadFrom = (start: HostInstance) => void;

/**
 * The same for a step that has taken the place of another around it. A button that both have, such as "Continue", loses the
 * focus: the next press would be for a step that was never read.
 */
export type ReadStep = ReadFrom;

/** Tells when the keyboard's focus moves to something outside the view. A press elsewhere doesn't count. */
export type ObserveFocusLeaving = (view: Element, onLeave: () => void) => () => void;
