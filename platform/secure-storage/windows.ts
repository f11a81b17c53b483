import type { InTurn } from './types';

/** A phone shows the app once. */
export const inTurn: InTurn = ({ work }) => work();

export const onChangedElsewhere = (_listener: () => void): void => {};
