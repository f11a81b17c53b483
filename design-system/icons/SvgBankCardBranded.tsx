import { bankHouse } from './brand-paths';
import { layersOf } from './branded-cards';
import { Drawing, type DrawingProps } from './Drawing';

const layers = layersOf('bank-card-branded', bankHouse, '');

/** A bank's card in its own colors, whatever the theme. */
export const SvgBankCardBranded = (props: Partial<Omit<DrawingProps, 'layers'>>) => (
  <Drawing width={24} layers={layers} {...props} />
);
