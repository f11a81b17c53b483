import { Drawing, type DrawingProps } from './Drawing';

const building = '#686A6C';
const edge = '#9FA1A2';

// Drawn for a box of 24, written for the shared box of 256.
const layers = [
  {
    color: edge,
    path: 'M36 44L220 44A29 29 0 0 1 249 73L249 183A29 29 0 0 1 220 212L36 212A29 29 0 0 1 7 183L7 73A29 29 0 0 1 36 44Z',
  },
  {
    color: '#FFFFFF',
    path: 'M36 49L220 49A24 24 0 0 1 244 73L244 180A24 24 0 0 1 220 204L36 204A24 24 0 0 1 12 180L12 73A24 24 0 0 1 36 49Z',
  },
  {
    color: building,
    path:
      'M128 70L176 94L176 102L80 102L80 94Z' +
      'M90 108L102 108L102 142L90 142ZM122 108L134 108L134 142L122 142ZM154 108L166 108L166 142L154 142Z' +
      'M82 147L174 147L174 156L82 156ZM72 169L184 169L184 178L72 178Z',
  },
];

/** A bank's card in its own colours, whatever the theme. */
export const SvgBankCardBranded = (props: Partial<Omit<DrawingProps, 'layers'>>) => (
  <Drawing width={24} layers={layers} {...props} />
);
